import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { IconSource } from '../display/Icon';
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

/** A paragraph unless it says otherwise; "emphasis" is a sentence in the accent colour. */
export type InfoLine = Bilingual & { kind?: 'paragraph' | 'bullet' | 'emphasis' };

export type InfoSection = {
  icon: IconSource;
  title: Bilingual;
  lines: readonly InfoLine[];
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
  footer?: readonly string[];
  /** Stands between the sections and the contact card. */
  children?: ReactNode;
};

/** A page that is only text: an emblem card, titled sections, whom to write to, the small print. */
export function InfoPage({ title, onBack, hero, sections, staggerMs = 35, contact, footer, children }: InfoPageProps) {
  const { language } = useLanguage();
  return (
    <Page title={title} onBack={onBack}>
      <Animated3DEntrance>
        <SettingsHeroCard {...hero} />
      </Animated3DEntrance>
      {sections.map((section, index) => (
        <Animated3DEntrance key={section.title.en} delay={(index + 1) * staggerMs}>
          <InfoSectionCard icon={section.icon} title={section.title[language]}>
            {section.lines.map((line) => (
              <Line key={line.en} kind={line.kind} text={line[language]} />
            ))}
            {section.extra}
          </InfoSectionCard>
        </Animated3DEntrance>
      ))}
      {children}
      {contact && <SupportEmailCard {...contact} />}
      <View className="gap-1">
        {footer?.map((line) => (
          <Text key={line} className="text-center text-xs leading-[18px] text-muted-foreground">
            {line}
          </Text>
        ))}
      </View>
    </Page>
  );
}

function Line({ kind, text }: { kind: InfoLine['kind']; text: string }) {
  if (kind === 'bullet') return <InfoBulletRow text={text} />;
  if (kind === 'emphasis') return <Text className="text-sm font-semibold leading-[21px] text-primary">{text}</Text>;
  return <InfoParagraph>{text}</InfoParagraph>;
}
