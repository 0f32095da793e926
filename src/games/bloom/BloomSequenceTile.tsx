import { memo } from 'react';
import { Animated, Easing, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Touchable } from '@/ui/controls/Touchable';
import { springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Label } from '@/ui/text/Label';
import { getFlowerCardImage } from '../gameArt';
import { MISS_RED } from '../gameColors';
import { BLEED, Picture } from '../play/Stage';
import { useCue } from '../play/useCue';
import type { MemoryBloomPad } from './bloomRules';

type BloomTileProps = {
  pad: MemoryBloomPad;
  index: number;
  size: number;
  radius: number;
  isLit: boolean;
  isError: boolean;
  disabled: boolean;
  defaultBorderColor: string;
  onPress: (index: number) => void;
};

const MOTIONS = {
  lit: (scale: Animated.Value) => springTo(scale, 1.06, { friction: 5, tension: 180 }),
  error: (scale: Animated.Value) =>
    Animated.sequence([
      timeTo(scale, 0.94, 90, { easing: Easing.out(Easing.quad) }),
      springTo(scale, 1, { friction: 5, tension: 160 }),
    ]),
  resting: (scale: Animated.Value) => timeTo(scale, 1, 140),
};

export const BloomSequenceTile = memo(function BloomSequenceTile(props: BloomTileProps) {
  const { pad, index, size, radius, isLit, isError, disabled, defaultBorderColor, onPress } = props;
  const { pick } = useLanguage();
  const isCalm = useReducedMotion();
  const scale = useMotionValue(1);
  const name = pick(pad.nameEn, pad.nameHi);
  const state = isLit ? 'lit' : isError ? 'error' : 'resting';
  const look = {
    lit: { borderWidth: 3, borderColor: pad.glowColor, boxShadow: `0 0 18px ${pad.glowColor}` },
    error: { borderWidth: 3, borderColor: MISS_RED },
    resting: { borderWidth: 1.5, borderColor: defaultBorderColor, opacity: 0.78 },
  }[state];

  useCue(state, () => MOTIONS[isCalm ? 'resting' : state](scale).start());

  return (
    <Touchable accessibilityLabel={name} haptic="none" disabled={disabled} onPress={() => onPress(index)}>
      <Animated.View style={{ transform: [{ scale }] }}>
        <View className="overflow-hidden" style={[{ width: size, height: size, borderRadius: radius }, look]}>
          <Picture source={getFlowerCardImage(pad.flowerKey)} accessibilityLabel={name} style={BLEED} />
          {isLit && (
            <View
              className="flex-1 items-center justify-end p-1.5"
              style={{ backgroundColor: hexWithAlpha(pad.glowColor, 0.16) }}
            >
              <View className="rounded-full px-2 py-px" style={{ backgroundColor: hexWithAlpha('#0F172A', 0.72) }}>
                <Label
                  numberOfLines={1}
                  accessibilityLiveRegion="assertive"
                  className="text-[10px] font-bold leading-4 text-white"
                >
                  {name}
                </Label>
              </View>
            </View>
          )}
        </View>
      </Animated.View>
    </Touchable>
  );
});
