import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import type { IconComponent } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import type { Tone } from '@/ui/look/tones';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { useOnboarding } from '../flow';

type StepIntroProps = { title: string; text?: string; icon?: IconComponent; tone?: Tone };

/** The head of a step; centred under its icon when it has one. */
export function StepIntro({ title, text, icon, tone }: StepIntroProps) {
  const { colors } = useTheme();
  const alignment = icon && 'text-center';
  return (
    <View accessibilityLiveRegion="polite" className={cn('gap-1.5', icon && 'pb-1 pt-2')}>
      {icon && <IconTile icon={icon} tone={tone} size={56} className="mb-2 self-center" />}
      <Heading aria-level={2} className={alignment}>
        {title}
      </Heading>
      {text ? (
        <Text className={cn('text-sm leading-[22px]', alignment)} style={{ color: colors.textSecondary }}>
          {text}
        </Text>
      ) : null}
    </View>
  );
}

type FieldLabelProps = { label: string; required?: boolean; rightAction?: ReactNode };

export function FieldLabel({ label, required, rightAction }: FieldLabelProps) {
  const { colors } = useTheme();
  const look = 'text-[13px] font-semibold leading-5';
  return (
    <View className="flex-row items-center gap-1 px-0.5">
      <Text className={cn(look, 'shrink')} style={{ color: colors.textSecondary }}>
        {label}
      </Text>
      {required && (
        <Text aria-hidden className={look} style={{ color: colors.primary }}>
          *
        </Text>
      )}
      {rightAction && <View className="ml-auto">{rightAction}</View>}
    </View>
  );
}

export function Caption({ children }: { children: string }) {
  return (
    <Text accessibilityLiveRegion="polite" className="text-center text-[13px] leading-5 text-muted-foreground">
      {children}
    </Text>
  );
}

/** Says what the wait after a sign-in is for: opening a backup of years takes a while. */
export function SetUpCaption() {
  const { form } = useOnboarding();
  const { pick } = useLanguage();
  if (!form.isSettingUp || form.partnerBusy) return null;
  return <Caption>{pick('Looking for your encrypted backup…', 'आपका एन्क्रिप्टेड बैकअप खोजा जा रहा है…')}</Caption>;
}
