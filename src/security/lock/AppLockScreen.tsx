/*
 * Shows the lock and calls `onUnlocked` once a PIN, a biometric check or a PIN reset has
 * succeeded. `useLockRecord` supplies the record, the time and the seconds left of a lockout; a
 * record that comes out of a check goes back through `hold`, so that keys, messages and reset
 * sheet follow one state. A running lockout turns off the keypad, withholds the biometric key and
 * bars the answer step of the sheet. Whether the keypad or the biometric card appears depends on
 * there being a PIN to type.
 */
import { CircleQuestionMark, FingerprintPattern, Lock, TriangleAlert } from 'lucide-react-native';
import { use, useEffect, useState } from 'react';
import { ScrollView, StatusBar, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { formatClockTime, formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { appState } from '@/platform/appState';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { cn } from '@/ui/look/cn';
import { TitleIdContext } from '@/ui/overlays/windows';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { Keypad } from './Keypad';
import { countdownText } from './lockRules';
import { PinDots } from './PinDots';
import { ResetPinSheet } from './ResetPinSheet';
import { useBiometricUnlock } from './useBiometricUnlock';
import { useLockRecord } from './useLockRecord';
import { usePinEntry } from './usePinEntry';

export function AppLockScreen({ onUnlocked }: { onUnlocked: () => void }) {
  const { pick } = useLanguage();
  const { colors, isDark, theme } = useTheme();
  const { width, height, fontScale, contentMaxWidth, pageHorizontalPadding } = useResponsiveLayout();
  const { top, bottom } = useSafeAreaInsets();
  const { lock, hold, now, secondsLeft, recoveryQuestion, canUseBiometrics } = useLockRecord();
  const isLockedOut = secondsLeft > 0;
  // `hold` receives the record that goes with a verdict. That record can carry a count which the
  // store refused to save, so reading the store again would not show the same lockout.
  const entry = usePinEntry({ onRecord: hold, onUnlocked });
  // It gets the lockout as well as the availability, because it also prompts without a press, when
  // the screen opens and on return to the app.
  const { prompt, isPrompting } = useBiometricUnlock({ isAvailable: canUseBiometrics, isLockedOut, onUnlocked });
  // Goes on the line of text that heads the PIN card. The biometric card marks its own heading
  // with `isTitle` instead.
  const titleId = use(TitleIdContext);
  // `opening` is the sheet's key, so each new number mounts a fresh sheet with empty fields at its
  // first step. Closing the sheet by hand leaves the number alone: the first opening makes it 1,
  // closing keeps 1, and the next opening makes it 2.
  const [reset, setReset] = useState({ isOpen: false, opening: 0 });

  // The update works from the previous state, so the number also rises correctly after the
  // subscription below, which is set up just once, has changed it.
  const handleOpenForgotModal = () => setReset(({ opening }) => ({ isOpen: true, opening: opening + 1 }));
  // Her answer must not wait for whoever picks the phone up next.
  useEffect(() => appState.subscribe(() => setReset(({ opening }) => ({ isOpen: false, opening: opening + 1 }))), []);

  // Either measure is enough: 375 × 667 is compact because of its height, 390 × 844 is not.
  const isCompact = height < 700 || width < 360;
  // False in one case only, biometrics switched on without a PIN, which is what `methodOf` calls
  // `biometric_only`. While the record is still being read `lock` is undefined, and the keypad
  // shows.
  const hasKeypad = !lock?.biometricEnabled || Boolean(lock.pinHash);
  // Without a lockout it must be undefined, because the reset sheet refuses answers for as long as
  // it is given a countdown.
  const countdown = isLockedOut ? countdownText(secondsLeft) : undefined;
  // The countdown outranks the message about the last wrong PIN. Whichever is set also colours the
  // card's border and the dots.
  const alert = countdown ?? entry.message;
  // Without a message the clock shows on every screen. With one it stays only where there is room:
  // at 844 high and a font scale of 1 it remains, at a scale of 1.3 it goes, and the card then
  // moves down to the keys.
  const hasClock = !alert || (!isCompact && fontScale <= 1);

  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerClassName="grow items-center justify-center"
      contentContainerStyle={{
        paddingTop: top + 16,
        paddingBottom: bottom + 16,
        paddingHorizontal: pageHorizontalPadding,
      }}
    >
      <StatusBar barStyle={isDark ? 'light-content' : 'dark-content'} />
      <View
        className="max-h-[760px] w-full grow items-center gap-3"
        style={{ maxWidth: Math.min(380, contentMaxWidth) }}
      >
        {/* This part gives up its spare room to a message, or else the clock, so that the keys stay under her thumb. */}
        <View className={cn('w-full grow', isCompact ? 'gap-3' : 'gap-6 pt-6', !hasClock && 'justify-end')}>
          {hasClock && <Clock now={new Date(now)} isCompact={isCompact} />}
          {hasKeypad ? (
            <Card
              noSnow
              className={cn('w-full items-center gap-3.5 rounded-3xl', isCompact ? 'p-3.5' : 'p-5')}
              style={alert && { borderColor: theme.semantics.destructive }}
            >
              <Text nativeID={titleId} size="sm" className="text-center font-semibold">
                {isLockedOut
                  ? pick('Temporarily Locked', 'अस्थायी रूप से लॉक है')
                  : pick('Enter your security PIN to unlock', 'अनलॉक करने के लिए सुरक्षा पिन दर्ज करें')}
              </Text>
              <PinDots enteredCount={entry.enteredCount} hasError={Boolean(alert)} shake={entry.shake} />
              {alert && (
                <Notice tone="destructive" icon={TriangleAlert} message={pick(alert.en, alert.hi)} className="w-full" />
              )}
            </Card>
          ) : (
            <BiometricCard isPrompting={isPrompting} onPrompt={prompt} />
          )}
        </View>
        {hasKeypad && (
          <Keypad
            isCompact={isCompact}
            disabled={isLockedOut}
            isCovered={reset.isOpen}
            canDelete={entry.enteredCount > 0}
            onDigit={entry.addDigit}
            onDelete={entry.deleteDigit}
            onBiometrics={canUseBiometrics && !isLockedOut ? prompt : undefined}
          />
        )}
        {/* Its room is kept while the question is still being read. */}
        <View className="min-h-11 max-w-full">
          {hasKeypad && recoveryQuestion ? (
            <Button
              variant="link"
              icon={CircleQuestionMark}
              label={pick('Forgot PIN? Reset via security question', 'पिन भूल गए? सुरक्षा प्रश्न से रीसेट करें')}
              labelClassName="text-[13px]"
              onPress={handleOpenForgotModal}
            />
          ) : null}
        </View>
      </View>
      <ResetPinSheet
        key={reset.opening}
        visible={reset.isOpen}
        question={recoveryQuestion ?? ''}
        countdown={countdown}
        onRecord={(record) => {
          // Wrong answers count towards the same lockout as wrong PINs, so the screen behind the
          // sheet needs their record too.
          hold(record);
          // A message such as "2 attempts left" is out of date once an answer has raised the count
          // or a reset has cleared it.
          entry.clearMessage();
        }}
        onClose={() => setReset((held) => ({ ...held, isOpen: false }))}
        onUnlocked={onUnlocked}
      />
    </ScrollView>
  );
}

/**
 * Has no timer of its own and moves on only when the screen passes a new `now`. The date pattern
 * differs by language: month before day in English, day before month in Hindi.
 */
function Clock({ now, isCompact }: { now: Date; isCompact: boolean }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  return (
    <View className="items-center">
      <Badge icon={Lock} label={pick('MIRAVEL CARE · PROTECTED', 'मिरावेल केयर · सुरक्षित')} className="self-center" />
      <Text
        size="sm"
        className={cn('font-semibold', isCompact ? 'mt-2' : 'mt-5')}
        style={{ color: colors.textSecondary }}
      >
        {formatDate(now, pick('EEEE, MMM d', 'EEEE, d MMM'), language)}
      </Text>
      <Label className={cn('font-bold', isCompact ? 'text-[40px] leading-[48px]' : 'text-[48px] leading-[58px]')}>
        {formatClockTime(now)}
      </Label>
    </View>
  );
}

/**
 * Stands in for the PIN card and the keypad when there is no PIN. The button is disabled while a
 * prompt is open, so a second press can't ask for another one.
 */
function BiometricCard({ isPrompting, onPrompt }: { isPrompting: boolean; onPrompt: () => void }) {
  const { pick } = useLanguage();
  return (
    <Card noSnow className="w-full items-center gap-3 rounded-3xl p-6">
      <IconTile icon={FingerprintPattern} size={72} />
      <Heading isTitle>{pick('Biometric Unlock', 'बायोमेट्रिक अनलॉक')}</Heading>
      <Text size="sm" className="text-center text-muted-foreground">
        {pick(
          'Use your fingerprint or face ID to unlock Miravel Care',
          'जारी रखने के लिए अपने फिंगरप्रिंट या फेस आईडी का उपयोग करें',
        )}
      </Text>
      <Button
        label={pick('Unlock with Biometrics', 'बायोमेट्रिक से अनलॉक करें')}
        size="lg"
        haptic="none"
        className="mt-2 w-full"
        disabled={isPrompting}
        onPress={() => onPrompt()}
      />
    </Card>
  );
}
