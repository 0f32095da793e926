import { Heart } from 'lucide-react-native';
import { useRef } from 'react';
import { Platform, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import type { PetSpec } from '../petCatalog';
import type { PetTouchZone } from '../types';
import { usePetWords } from '../usePetWords';
import { countPress, LONG_PRESS_MS } from './gestures';

export type TouchListener = (zone: PetTouchZone, tapCount: number, isLongPress: boolean) => unknown;

const IS_BROWSER = Platform.OS === 'web';

/** Her head and her body, as two unseen buttons that cover their parent. */
export function TouchZones({ petSpec, onTouch }: { petSpec: PetSpec; onTouch: TouchListener }) {
  const { pick } = useLanguage();
  const { name } = usePetWords(petSpec);
  const taps = useRef<number[]>([]);
  const hugLabel = pick(`Hug ${name}`, `${name} को गले लगाएं`);

  function press(zone: PetTouchZone, isLong: boolean) {
    const { count, history } = countPress(taps.current, { atMs: Date.now(), isLong });
    taps.current = history;
    onTouch(zone, count, isLong);
  }

  return (
    <View className="absolute inset-0">
      <Zone
        label={pick(`Pat ${name}'s head`, `${name} का सिर सहलाएं`)}
        hugLabel={hugLabel}
        share={petSpec.headSplitRatio}
        onPress={(isLong) => press('head', isLong)}
      />
      <Zone
        label={pick(`Play with ${name}`, `${name} के साथ खेलें`)}
        hugLabel={hugLabel}
        share={1 - petSpec.headSplitRatio}
        onPress={(isLong) => press('body', isLong)}
      />
      {/* In a browser, keys and screen readers have no long press. */}
      {IS_BROWSER && (
        <Chip
          label={hugLabel}
          icon={Heart}
          haptic="none"
          className="pointer-events-none absolute bottom-0 self-center opacity-0 focus:opacity-100"
          onPress={() => press('body', true)}
        />
      )}
    </View>
  );
}

type ZoneProps = { label: string; hugLabel: string; share: number; onPress: (isLong: boolean) => void };

function Zone({ label, hugLabel, share, onPress }: ZoneProps) {
  return (
    <Touchable
      accessibilityLabel={label}
      purpose="pat"
      accessibilityActions={[{ name: 'longpress', label: hugLabel }]}
      onAccessibilityAction={({ nativeEvent }) => nativeEvent.actionName === 'longpress' && onPress(true)}
      haptic="none"
      delayLongPress={LONG_PRESS_MS}
      // A browser would wait another 50 ms before it starts to count.
      {...(IS_BROWSER && { delayPressIn: 0 })}
      className="rounded-3xl active:opacity-100 web:touch-manipulation web:transition-none"
      style={{ flex: share }}
      onPress={() => onPress(false)}
      onLongPress={() => onPress(true)}
    />
  );
}
