// The small parts that the three partner screens share.

import { CloudOff, Leaf, LockKeyhole, RefreshCw } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useTypography } from '@/theme/typography';
import { Button } from '@/ui/controls/Button';
import { Field, type FieldProps } from '@/ui/controls/Field';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { Skeleton } from '@/ui/display/Skeleton';
import { Spinner } from '@/ui/display/Spinner';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import type { Tone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { RoundButton } from '@/ui/page/homeButtons';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import type { ShownCycle } from './shownCycle';

export const PREGNANCY_VIOLET = { backgroundColor: '#7C3AED', borderColor: '#6D28D9' };

type Titled = { icon: IconSource; tone?: Tone; title: string; children?: ReactNode };

/** The first row of a card; its child stands at the right end. */
export function CardTitle({ icon, tone, title, children }: Titled) {
  return (
    <View className="flex-row items-center gap-3">
      <IconTile icon={icon} tone={tone} size={38} />
      <Heading size="sm" className="min-w-0 flex-1">
        {title}
      </Heading>
      {children}
    </View>
  );
}

/** Stands in for a cycle that isn't there: why not, and as its children the way on. */
export function PromptCard({ icon, tone, title, message, children }: Titled & { message: string }) {
  return (
    <Animated3DEntrance delay={40} distance={14}>
      <PanelCard className="gap-4 px-5 py-6">
        <IconTile icon={icon} tone={tone} size={60} className="self-center" />
        <View className="gap-1">
          <Heading size="md" className="text-center font-extrabold">
            {title}
          </Heading>
          <InfoParagraph className="text-center">{message}</InfoParagraph>
        </View>
        {children}
      </PanelCard>
    </Animated3DEntrance>
  );
}

/** In place of what invites to a first link, since one may well stand. */
export function UncheckedLinks({ onRetry }: { onRetry: () => Promise<void> }) {
  const { pick } = useLanguage();
  const [isChecking, run] = useOneAtATime();
  const label = pick('Try again', 'फिर से कोशिश करें');
  return (
    <PromptCard
      icon={CloudOff}
      tone="warning"
      title={pick("Your partner links couldn't be checked", 'आपके पार्टनर कनेक्शन जाँचे नहीं जा सके')}
      message={pick(
        'You may already be connected. Check your internet connection and try again.',
        'हो सकता है कि कोई कनेक्शन पहले से हो। इंटरनेट जाँचकर फिर से कोशिश करें।',
      )}
    >
      <Button
        size="lg"
        icon={RefreshCw}
        label={label}
        busy={isChecking}
        busyLabel={label}
        onPress={() => run(onRetry)}
      />
    </PromptCard>
  );
}

export function NoDatesLine({ isResting, awaited }: Pick<ShownCycle, 'isResting' | 'awaited'>) {
  const { pick, language } = useLanguage();
  const short = (day: Date) => formatDate(day, 'MMM d', language);
  const reason = awaited
    ? pick(
        `Her period was expected on ${short(awaited.date)}. She has shared nothing new since ${short(awaited.heardOn)}.`,
        `उनका पीरियड ${short(awaited.date)} को अनुमानित था। ${short(awaited.heardOn)} के बाद उन्होंने कुछ नया साझा नहीं किया है।`,
      )
    : pick('No cycle dates to show for now.', 'अभी दिखाने के लिए चक्र की कोई तिथि नहीं है।');
  return (
    <View className="flex-row items-center gap-3">
      <IconTile icon={isResting ? Leaf : LockKeyhole} tone={isResting ? 'accent' : 'neutral'} size={34} />
      <InfoParagraph className="flex-1">
        {isResting ? reason : pick('She keeps these details private.', 'वह यह जानकारी निजी रखती हैं।')}
      </InfoParagraph>
    </View>
  );
}

export function CodeField(props: FieldProps) {
  const { pick } = useLanguage();
  const { font } = useTypography();
  return (
    <Field
      placeholder={pick('Enter invite code', 'आमंत्रण कोड दर्ज करें')}
      autoCapitalize="characters"
      autoCorrect={false}
      returnKeyType="go"
      // Spaced letters would break up the Hindi placeholder.
      style={props.value ? [font('bold'), { letterSpacing: 2 }] : undefined}
      {...props}
    />
  );
}

type RefreshButtonProps = { label: string; isBusy: boolean; onPress: () => void };

export function RefreshButton({ label, isBusy, onPress }: RefreshButtonProps) {
  const { colors } = useTheme();
  return (
    <RoundButton accessibilityLabel={label} disabled={isBusy} onPress={() => onPress()}>
      {isBusy ? <Spinner size="small" /> : <RefreshCw size={16} color={colors.textPrimary} />}
    </RoundButton>
  );
}

/** A card for each list of classes, a grey bar for each class. */
export function Placeholder({ cards }: { cards: string[][] }) {
  const { pick } = useLanguage();
  return (
    <View accessible role="progressbar" aria-label={pick('Loading', 'लोड हो रहा है')} className="gap-4">
      {cards.map((bars) => (
        <PanelCard key={bars.join()}>
          {bars.map((bar) => (
            <Skeleton key={bar} className={bar} />
          ))}
        </PanelCard>
      ))}
    </View>
  );
}
