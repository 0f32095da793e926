import { Baby, Sparkle } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { type DateKey, formatDate } from '@/base/dates';
import { dayCount } from '@/base/text';
import { lateText } from '@/cycle/ring/ringWording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { useToday } from '@/ui/lifecycle/useToday';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import type { PartnerDayMarks } from '../dayMarks';
import { NoDatesLine, PREGNANCY_VIOLET } from '../pieces';
import type { PartnerPregnancySummary } from '../pregnancyProgress';
import { isRegularDay, type ShownCycle } from '../shownCycle';
import { getStatusPresentation } from '../statusPresentation';
import { PREGNANCY_JOURNEY } from '../wording';

/** Its two children stand apart, or one under the other where they don't fit. */
function Spread({ children }: { children: ReactNode }) {
  return <View className="flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1.5">{children}</View>;
}

type DayDetailsProps = { day: DateKey; marks: PartnerDayMarks; shown: ShownCycle };

export function DayDetails({ day, marks, shown }: DayDetailsProps) {
  const { isHi, language } = useLanguage();
  const { theme } = useTheme();
  const today = useToday();
  const isToday = day === today;
  const mark = marks.get(day);
  const pregnancyMode = Boolean(shown.pregnancy);
  // The tip for a pregnancy fits all of its days.
  const payload = { pregnancyMode, partnerTip: isToday || pregnancyMode ? shown.care?.tip : undefined };
  const { title, desc, badgeColor, badgeBg } = getStatusPresentation(mark, { theme, isHi, payload });
  const daysLate = isToday && shown.nextPeriod?.daysLate;
  const isSpecial = Boolean(mark || daysLate || pregnancyMode);
  // A day that bears no mark may be one of a period that she keeps to herself.
  const isPrivate = !isSpecial && !(shown.phase && (day <= today || shown.nextPeriod));
  const isRegular = !isPrivate && isRegularDay(day, [today, ...marks.keys()], shown);
  return (
    <PanelCard accessibilityLiveRegion="polite" className="gap-2">
      <Spread>
        <Heading size="sm">{formatDate(day, 'EEEE, MMM d', language)}</Heading>
        {(isSpecial || isRegular) && (
          <Badge
            label={daysLate ? lateText(daysLate)[language] : title}
            tone={badgeColor}
            style={{ backgroundColor: badgeBg }}
          />
        )}
      </Spread>
      {isPrivate ? <NoDatesLine /> : <InfoParagraph>{desc}</InfoParagraph>}
    </PanelCard>
  );
}

export function Milestones({ nextPeriod, fertile }: { nextPeriod?: Date; fertile?: { start: Date; end: Date } }) {
  const { pick, language } = useLanguage();
  const short = (day: Date) => formatDate(day, 'MMM d', language);
  return (
    <PanelCard>
      <Heading size="sm">{pick('Upcoming Milestones', 'प्रमुख आगामी तिथियाँ')}</Heading>
      {nextPeriod && (
        <Spread>
          <Text className="text-sm font-medium">{pick('Next Predicted Period', 'अगला अनुमानित पीरियड')}</Text>
          <Badge tone="destructive" label={formatDate(nextPeriod, 'MMM d, yyyy', language)} />
        </Spread>
      )}
      {nextPeriod && fertile && <Divider />}
      {fertile && (
        <Spread>
          <Text className="text-sm font-medium">{pick('Fertile Window', 'सबसे उर्वर दिन')}</Text>
          <Badge tone="purple" icon={Sparkle} label={`${short(fertile.start)} – ${short(fertile.end)}`} />
        </Spread>
      )}
    </PanelCard>
  );
}

export function PregnancyCard({ week, dueDate, daysLeft = 0 }: PartnerPregnancySummary) {
  const { pick, language } = useLanguage();
  const { purpleLight, purpleBorder } = useTheme().theme.semantics;
  const date = dueDate && formatDate(dueDate, 'MMM d, yyyy', language);
  return (
    <PanelCard className="flex-row items-center" style={{ backgroundColor: purpleLight, borderColor: purpleBorder }}>
      <IconTile icon={Baby} tone="#FFFFFF" background={PREGNANCY_VIOLET.backgroundColor} size={44} />
      <View className="flex-1">
        <Heading size="sm">
          {week ? pick(`Pregnancy Week ${week}`, `गर्भावस्था सप्ताह ${week}`) : PREGNANCY_JOURNEY[language]}
        </Heading>
        <InfoParagraph className="text-[13px] leading-5">
          {date
            ? pick(
                `Estimated due date: ${date} (${dayCount(daysLeft)} left)`,
                `अनुमानित तिथि: ${date} (${daysLeft} दिन शेष)`,
              )
            : pick('Expecting Mode active', 'मातृत्व मोड सक्रिय है')}
        </InfoParagraph>
      </View>
    </PanelCard>
  );
}
