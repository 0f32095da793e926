import { FingerprintPattern, KeyRound, Lock, LockKeyhole } from 'lucide-react-native';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { ignoreFailure } from '@/base/failures';
import { useLanguage } from '@/i18n/LanguageProvider';
import { biometrics } from '@/platform/biometrics';
import type { AppLockState, AuthMethod } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Switch } from '@/ui/controls/Switch';
import { Icon } from '@/ui/display/Icon';
import { Notice } from '@/ui/display/Notice';
import { useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Text } from '@/ui/text/Text';
import { RadioTile } from '../forms/RadioTile';
import { isLockInForce, methodOf } from '../lock/lockRules';
import { LockService } from '../lock/lockService';
import { PinSheet, type PinSheetProps } from './PinSheet';
import { CardHead, type Saving, SecurityCard } from './SecurityCard';

const METHODS = [
  { key: 'pin_biometric', icon: FingerprintPattern, en: 'PIN + Bio', hi: 'पिन + बायो' },
  { key: 'pin_only', icon: KeyRound, en: 'PIN Only', hi: 'केवल पिन' },
  { key: 'biometric_only', icon: FingerprintPattern, en: 'Biometric', hi: 'बायोमेट्रिक' },
] as const;

type AppLockCardProps = Saving & Pick<PinSheetProps, 'hasWayBack' | 'lock'>;

export function AppLockCard({ lock, hasWayBack, toast, onSaved }: AppLockCardProps) {
  const { pick, t } = useLanguage();
  const hasBiometrics = useHasBiometrics();
  const [isPinSheetOpen, setPinSheetOpen] = useState(false);
  // The record can't tell the two biometric methods apart, so her choice between them is held while she is here.
  const [chosenMethod, setChosenMethod] = useState<AuthMethod>();
  const method =
    lock.biometricEnabled && chosenMethod !== 'pin_only' ? (chosenMethod ?? methodOf(lock)) : methodOf(lock);
  const title = pick('App Lock', 'ऐप लॉक');

  /** Whether it was stored. Either way the card then shows what the store holds. */
  async function save(write: Promise<AppLockState>): Promise<boolean> {
    const saved = await write.catch(() => toast.error(t('errors.notSaved')));
    await onSaved();
    return Boolean(saved);
  }

  async function handleToggleLock(isOn: boolean) {
    if (isOn) return setPinSheetOpen(true);
    if (await save(LockService.setEnabled(false))) toast.info(pick('App Lock disabled', 'ऐप लॉक अक्षम'));
  }

  async function handleSelectAuthMethod(chosen: AuthMethod) {
    if (chosen === 'biometric_only' && !hasBiometrics) {
      return toast.error(
        pick('Biometric unlock is not set up on this device.', 'डिवाइस में बायोमेट्रिक उपलब्ध नहीं है; पिन उपयोग करें।'),
      );
    }
    if (!(await save(LockService.setMethod(chosen)))) return;
    setChosenMethod(chosen);
    if (chosen !== 'biometric_only' && !lock.pinHash) setPinSheetOpen(true);
  }

  async function handleDisableLock() {
    if (await save(LockService.remove())) toast.info(pick('App Lock removed', 'ऐप लॉक हटाया गया'));
  }

  return (
    <SecurityCard delay={160}>
      <CardHead
        icon={LockKeyhole}
        title={title}
        line={pick('Asks for your PIN when the app opens.', 'ऐप खुलने पर आपका पिन माँगता है।')}
        isOn={isLockInForce(lock)}
      >
        <Switch accessibilityLabel={title} value={Boolean(lock.enabled)} onValueChange={handleToggleLock} />
      </CardHead>
      {lock.enabled && (
        <>
          <MethodChoice method={method} onChoose={handleSelectAuthMethod} />
          {hasBiometrics === false && method !== 'pin_only' && (
            <Notice
              message={pick(
                'Biometrics not enrolled on device; PIN fallback applies.',
                'डिवाइस में बायोमेट्रिक सक्रिय नहीं है; पिन उपयोग होगा।',
              )}
            />
          )}
          <View className="gap-1">
            <Button
              label={lock.pinHash ? pick('Change PIN', 'पिन बदलें') : pick('Set PIN', 'पिन सेट करें')}
              icon={Lock}
              variant="outline"
              size="lg"
              onPress={() => setPinSheetOpen(true)}
            />
            <Button
              label={pick('Remove App Lock', 'ऐप लॉक हटाएं')}
              variant="link"
              tone="destructive"
              onPress={handleDisableLock}
            />
            <Text className="text-center text-xs leading-[18px] text-muted-foreground">
              {pick('Lockout: 5 attempts → 30s · 10 → 5m · 15 → 30m', 'गलत पिन लॉक: 5→30s · 10→5m · 15→30m')}
            </Text>
          </View>
        </>
      )}
      <PinSheet
        visible={isPinSheetOpen}
        lock={lock}
        hasWayBack={hasWayBack}
        method={method}
        toast={toast}
        onSaved={onSaved}
        onClose={() => setPinSheetOpen(false)}
      />
    </SecurityCard>
  );
}

/** Undefined until the phone has answered. */
function useHasBiometrics() {
  const [isAvailable, setAvailable] = useState<boolean>();
  useEffect(() => {
    biometrics.isAvailable().then(setAvailable, ignoreFailure);
  }, []);
  return isAvailable;
}

function MethodChoice({ method, onChoose }: { method: AuthMethod; onChoose: (method: AuthMethod) => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const accent = useTone();
  return (
    <View accessibilityRole="radiogroup" className="flex-row gap-2">
      {METHODS.map(({ key, icon, en, hi }) => {
        const isChosen = key === method;
        const ink = isChosen ? accent.text : colors.textSecondary;
        return (
          <RadioTile key={key} isChosen={isChosen} className="flex-1 gap-1 px-1 py-3" onPress={() => onChoose(key)}>
            <Icon icon={icon} size={20} color={ink} />
            <FittedLine className="w-full text-center text-xs font-bold leading-[18px]" style={{ color: ink }}>
              {pick(en, hi)}
            </FittedLine>
          </RadioTile>
        );
      })}
    </View>
  );
}
