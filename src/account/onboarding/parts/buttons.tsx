import { ChevronLeft, ShieldCheck } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useBackKey } from '@/platform/backKey';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { cn } from '@/ui/look/cn';
import { goOnInChosenMode } from '../afterSignIn';
import { useOnboarding } from '../flow';
import { continueOffline } from '../signIn';

type StepButtonProps = Omit<ButtonProps, 'variant'> & { variant?: 'primary' | 'outline' | 'ghost' };

/** A size larger than the app's own, and it keeps its words while it spins. */
export function StepButton({ variant = 'primary', className, ...rest }: StepButtonProps) {
  const { colors } = useTheme();
  const { tint } = useAccent();
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <Button
      variant={variant}
      tone="accent"
      busyLabel={rest.label}
      className={cn(variant === 'ghost' ? 'self-center' : 'min-h-[50px] px-3', className)}
      labelClassName={isSmallPhone ? 'text-sm' : 'text-base'}
      style={variant === 'outline' && { backgroundColor: colors.card, borderColor: tint(1 / 3) }}
      {...rest}
    />
  );
}

/** Without it the back key would leave the app, and with it what she has typed. */
function useBackKeyAs(onBack: (() => void) | undefined, isDisabled = false): void {
  useBackKey(() => {
    if (!isDisabled) onBack?.();
    return true;
  }, onBack !== undefined);
}

type BackLinkProps = { label: string; disabled?: boolean; onPress: () => void };

export function BackLink(props: BackLinkProps) {
  useBackKeyAs(props.onPress, props.disabled);
  return <Button variant="link" icon={ChevronLeft} className="-my-3 -ml-1.5 self-start pr-3" {...props} />;
}

export function OfflineButton() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  return (
    <StepButton
      variant="outline"
      icon={ShieldCheck}
      label={pick('Continue without login', 'लॉगिन के बिना जारी रखें')}
      disabled={form.isSettingUp}
      onPress={() => continueOffline(flow)}
    />
  );
}

/** The way out of a partner step, into the mode that the header names. */
export function OwnTrackingButton() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();

  function goOn() {
    if (form.selectedAppMode === 'partner') flow.change({ selectedAppMode: 'period' });
    void goOnInChosenMode(flow);
  }

  return (
    <StepButton
      variant="outline"
      label={
        form.selectedAppMode === 'mother'
          ? pick('Continue in Pregnancy Mode', 'गर्भावस्था मोड में जारी रखें')
          : pick('Continue Personal Period Tracking', 'नहीं, मेरा व्यक्तिगत चक्र ट्रैक करें')
      }
      busy={form.finishBusy}
      onPress={goOn}
    />
  );
}

/** The foot of a page of the questionnaire: under the thumb, and in the same place on every page. */
export function PageButtons({ onBack, children }: { onBack?: () => void; children: ReactNode }) {
  const { form } = useOnboarding();
  const { t } = useLanguage();
  useBackKeyAs(onBack, form.finishBusy);
  return (
    <View className="mt-auto flex-row gap-3 pt-2">
      {onBack && (
        <StepButton variant="outline" label={t('back')} className="px-7" disabled={form.finishBusy} onPress={onBack} />
      )}
      <View className="flex-1">{children}</View>
    </View>
  );
}
