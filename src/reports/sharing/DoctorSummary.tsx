/*
 * Lays out the doctor's summary as a stack of blocks: the main observation, the clinical points,
 * any flags, a fixed checklist and a disclaimer. The summary arrives ready made with an English
 * and a Hindi version of each text, and the current language decides which one is drawn. Nothing
 * is computed from the logs here; the one change made to the texts is to the dates inside the
 * clinical points.
 */
import { Check, Sparkles, TriangleAlert } from 'lucide-react-native';
import { View } from 'react-native';
import { readableDate } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Notice } from '@/ui/display/Notice';
import { useTone } from '@/ui/look/tones';
import { InfoBulletRow } from '@/ui/page/SettingsPieces';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import type { DoctorClinicalSummary } from '../types';

/**
 * The same for every user and independent of the report. The English text serves as the row's key,
 * so two lines must not share it. Each entry needs both languages, since a row looks its text up
 * by the language code.
 */
const CHECKLIST: Bilingual[] = [
  {
    en: 'Share start dates and flow duration across your last 3 cycles.',
    hi: 'पिछले 3 चक्रों की शुरुआती तारीखें और प्रवाह अवधि साझा करें।',
  },
  {
    en: 'Highlight recurring pain, fatigue, sleep shifts, and current supplements.',
    hi: 'दर्द, थकान या नींद से जुड़े पैटर्न और दवाओं का नोट दिखाएं।',
  },
  {
    en: 'Save the exported PDF summary ahead of your clinic visit.',
    hi: 'पीडीएफ निर्यात को सहेजकर डॉक्टर विज़िट से पहले तैयार रखें।',
  },
];

/**
 * Returns a fragment without a container of its own, so the spacing between the blocks is left to
 * the parent, here the body of the sheet that shows it.
 */
export function DoctorSummary({ summary }: { summary: DoctorClinicalSummary }) {
  // The language code is needed beside pick because the date formatter takes it as an argument.
  const { pick, language } = useLanguage();
  const { colors, theme } = useTheme();
  const { pms } = usePhasePalette();
  // The PDF takes the same points, and writes every date as yyyy-MM-dd.
  const withReadableDates = (point: string) =>
    point.replace(/\d{4}-\d{2}-\d{2}/g, (day) => readableDate(day, language));
  // Chosen once, ahead of the markup, because both the length test and the message need the same
  // list. An empty list leaves the whole notice out, so no bare title appears; two flags become
  // two bulleted lines of a single message.
  const flags = pick(summary.redFlagsNoted, summary.redFlagsNotedHi);

  // Each bullet is keyed by its text as stored, before its dates are rewritten, so a list must not
  // hold the same point twice. The pattern is global: a point that names two days gets both
  // rewritten, and one without a date passes unchanged. The observation and the flags are printed
  // as they come.
  return (
    <>
      <View className="gap-1 rounded-2xl p-3.5" style={{ backgroundColor: pms.softBg }}>
        <SectionTitle className="px-0" style={{ color: pms.text }}>
          {pick('Key Observation', 'प्रमुख अवलोकन')}
        </SectionTitle>
        <Text className="text-sm font-medium leading-[22px]">
          {pick(summary.chiefObservation, summary.chiefObservationHi)}
        </Text>
      </View>
      <View className="gap-2 px-1">
        <SectionTitle className="px-0" style={{ color: colors.textSecondary }}>
          {pick('Clinical Points', 'मुख्य बिंदु')}
        </SectionTitle>
        {pick(summary.clinicalPoints, summary.clinicalPointsHi).map((point) => (
          <InfoBulletRow key={point} text={withReadableDates(point)} accentHex={theme.semantics.info} />
        ))}
      </View>
      {flags.length > 0 && (
        <Notice
          tone="destructive"
          icon={TriangleAlert}
          title={pick('Flags Noted', 'ध्यान देने योग्य बिंदु')}
          message={flags.map((flag) => `• ${flag}`).join('\n')}
        />
      )}
      <Checklist />
      <View className="rounded-2xl px-3.5 py-2.5" style={{ backgroundColor: colors.cardSecondary }}>
        <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {pick(
            'Summary is compiled from user-entered logs and is not a clinical diagnosis.',
            'यह सारांश उपयोगकर्ता लॉग पर आधारित है और चिकित्सीय निदान नहीं है।',
          )}
        </Text>
      </View>
    </>
  );
}

/**
 * Takes its colours from the info tone, with the strong shade for icons and the text shade for the
 * title, so a change of tone has to be made in one place.
 */
function Checklist() {
  const { pick, language } = useLanguage();
  const info = useTone('info');
  return (
    <View className="gap-2 rounded-2xl p-3.5" style={{ backgroundColor: info.soft }}>
      <View className="flex-row items-center gap-2">
        <Sparkles size={15} color={info.strong} />
        <SectionTitle className="flex-1 px-0 tracking-wide" style={{ color: info.text }}>
          {pick('Pro Consultation Prep Checklist', 'प्रो परामर्श तैयारी चेकलिस्ट')}
        </SectionTitle>
      </View>
      {CHECKLIST.map((line) => (
        <View key={line.en} className="flex-row gap-2">
          <View className="pt-[3px]">
            <Check size={15} color={info.strong} />
          </View>
          <Text className="flex-1 text-[13px] leading-5">{line[language]}</Text>
        </View>
      ))}
    </View>
  );
}
