/*
 * Lays out the orbs for a width and pace and draws a floating item for each, keeping the items'
 * handles by orb id. On native platforms the field takes each new touch itself, finds the orb
 * under it and calls pop on that orb's handle. On the web it sets no touch handler of its own.
 */
import { memo, useRef } from 'react';
import { type GestureResponderEvent, Platform, View } from 'react-native';
import type { BubblePaceMode } from './bubbleRules';
import { FloatingBubbleItem, type OrbHandle } from './FloatingBubbleItem';
import { ARENA_HEIGHT, type BubbleOrb, buildOrbLayout, orbAt } from './orbLayout';

type OrbFieldProps = { width: number; paceMode: BubblePaceMode; isPaused: boolean; onPop: (orb: BubbleOrb) => void };

export const OrbField = memo(function OrbField({ width, ...play }: OrbFieldProps) {
  const field = useRef<View>(null);
  const handles = useRef(new Map<number, OrbHandle | null>());
  const orbs = buildOrbLayout(width, play.paceMode);

  // Android reports a second finger to the view under the first, so the orb is found by its place.
  function popUnderFingers({ nativeEvent }: GestureResponderEvent) {
    // Just the fingers that this event is about, so one already resting on the field is not
    // counted again.
    const fingers = nativeEvent.changedTouches;
    // Touches come in page coordinates, the layout in the field's own: with the field at left 16,
    // a pageX of 146 becomes 130.
    field.current?.measure((_x, _y, _width, _height, left, top) => {
      for (const { pageX, pageY } of fingers) {
        const orb = orbAt(orbs, pageX - left, pageY - top);
        if (orb) handles.current.get(orb.id)?.pop();
      }
    });
  }

  return (
    <View
      ref={field}
      collapsable={false}
      style={{ width, height: ARENA_HEIGHT }}
      onTouchStart={Platform.OS === 'web' ? undefined : popUnderFingers}
    >
      {orbs.map((orb) => (
        <FloatingBubbleItem
          key={orb.id}
          ref={(handle) => void handles.current.set(orb.id, handle)}
          bubble={orb}
          {...play}
        />
      ))}
    </View>
  );
});
