import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Divider } from '../display/Divider';
import type { IconSource } from '../display/Icon';
import { cn } from '../look/cn';
import { useTone } from '../look/tones';
import { Animated3DEntrance } from '../motion/Animated3DEntrance';
import { Text } from '../text/Text';
import { Page } from './Page';
import {
  type HeroCardProps,
  InfoBulletRow,
  InfoParagraph,
  InfoSectionCard,
  SettingsHeroCard,
  SupportEmailCard,
  type SupportEmailProps,
} from './SettingsPieces';

/**
 * A paragraph unless it says otherwise. "emphasis" is a sentence in the accent colour, "callout" one in a tinted box;
 * "heading" is a semibold line, and "part" one below a divider.
 */
export type InfoLine = Bilingual & { kind?: 'bullet' | 'emphasis' | 'callout' | 'caption' | 'heading' | 'part' };

export const bullet = (text: Bilingual): InfoLine => ({ ...text, kind: 'bullet' });

type FooterLine = { text: string; isAccented?: boolean };

export type InfoSection = {
  icon: IconSource;
  title: Bilingual;
  lines?: readonly InfoLine[];
  /** Follows the lines: links, badges. */
  extra?: ReactNode;
};

type InfoPageProps = {
  title: string;
  onBack?: () => void;
  hero: HeroCardProps;
  /** A table with both languages side by side. */
  sections: readonly InfoSection[];
  /** The time between the entrances of two blocks. */
  staggerMs?: number;
  contact?: SupportEmailProps;
  /** The small print at the end, a line each. */
  footer?: readonly FooterLine[];
};

/** A page that is only text: an emblem card, titled sections, whom to write to, the small print. */
export function InfoPage({ title, onBack, hero, sections, staggerMs = 40, contact, footer = [] }: InfoPageProps) {
  const { language } = useLanguage();
  return (
    <Page title={title} onBack={onBack}>
      <Animated3DEntrance>
        <SettingsHeroCard {...hero} />
      </Animated3DEntrance>
      {sections.map((section, index) => (
        <Animated3DEntrance key={section.title.en} delay={(index + 1) * staggerMs}>
          <InfoSectionCard icon={section.icon} title={section.title[language]}>
            {section.lines?.map((line) => (
              <Line key={line.en} kind={line.kind} text={line[language]} />
            ))}
            {section.extra}
          </InfoSectionCard>
        </Animated3DEntrance>
      ))}
      {contact && <SupportEmailCard {...contact} />}
      <SmallPrint lines={footer} />
    </Page>
  );
}

export function SmallPrint({ lines }: { lines: readonly FooterLine[] }) {
  const accent = useTone();
  return (
    <View className="gap-1">
      {lines.map(({ text, isAccented }) => (
        <Text
          key={text}
          className={cn('text-center text-xs leading-[18px]', isAccented ? 'font-semibold' : 'text-muted-foreground')}
          style={isAccented && { color: accent.text }}
        >
          {text}
        </Text>
      ))}
    </View>
  );
}

const SEMIBOLD = 'text-sm font-semibold leading-[21px]';

function Line({ kind, text }: { kind: InfoLine['kind']; text: string }) {
  const accent = useTone();
  switch (kind) {
    case 'bullet':
      return <InfoBulletRow text={text} />;
    case 'callout':
      return <Callout text={text} />;
    case 'emphasis':
      return (
        <Text className={SEMIBOLD} style={{ color: accent.text }}>
          {text}
        </Text>
      );
    case 'caption':
      return <Text className={cn(SEMIBOLD, 'text-muted-foreground')}>{text}</Text>;
    case 'heading':
    case 'part':
      return (
        <>
          {kind === 'part' && <Divider className="my-1.5" />}
          <Text className={SEMIBOLD}>{text}</Text>
        </>
      );
    default:
      return <InfoParagraph>{text}</InfoParagraph>;
  }
}

function Callout({ text }: { text: string }) {
  const { isDark } = useTheme();
  const { tint } = useAccent();
  const look = { backgroundColor: tint(isDark ? 0.12 : 0.06), borderColor: tint(isDark ? 0.3 : 0.18) };
  return (
    <View className="mt-1 rounded-xl border p-3" style={look}>
      <Text className="text-[13px] font-semibold leading-5">{text}</Text>
    </View>
  );
}
