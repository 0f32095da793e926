/*
 * Shows the full advice for one relief topic: icon and title, a description, numbered care steps
 * and, where the topic has them, remedy badges. Everything on the card comes from a single entry,
 * chosen at the top by language, topic and pregnancy. After that choice the layout depends only on
 * whether the entry has remedies, not on the pregnancy itself.
 */
import { Check, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { inkOn, useTone } from '@/ui/look/tones';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { CardSurface } from '../CardSurface';
import { CRAMPS_IN_PREGNANCY, RELIEF_TOPICS, type TopicKey } from './reliefTopics';

/**
 * Tip texts and remedy labels serve as React keys, so they must differ within an entry. The number
 * before a tip is its position plus one, so three tips show as 1, 2 and 3.
 */
export function TopicCard({ topic, isPregnant }: { topic: TopicKey; isPregnant: boolean }) {
  const { pick, language } = useLanguage();
  const { colors, theme } = useTheme();
  const accent = useTone();
  // Only cramps have a separate entry for a pregnancy: 'cramps' with isPregnant true takes the
  // urgent advice, while 'bloating' keeps its everyday entry. The urgent entry has an empty
  // remedies list, which drops the whole remedies block and changes the Hindi heading of the steps
  // from one about quick relief to one about what to do now. The English heading is the same in
  // both cases. Testing the pregnancy first matters, because the everyday cramps entry suggests
  // warmth and massage.
  const { icon, subCategory, title, desc, tips, remedies } =
    isPregnant && topic === 'cramps' ? CRAMPS_IN_PREGNANCY[language] : RELIEF_TOPICS[language][topic];

  return (
    <CardSurface>
      <View className="flex-row items-center gap-3">
        <IconTile icon={icon} size={46} />
        <View className="flex-1">
          <Label className="text-[11px] font-bold uppercase leading-4 tracking-wider" style={{ color: accent.text }}>
            {subCategory}
          </Label>
          <Heading size="sm" aria-level={3} className="font-extrabold">
            {title}
          </Heading>
        </View>
      </View>
      <InfoParagraph className="-mt-1">{desc}</InfoParagraph>
      <View className="gap-3 rounded-2xl p-3.5" style={{ backgroundColor: colors.cardSecondary }}>
        <SectionTitle aria-level={4} className="px-0" style={{ color: colors.textSecondary }}>
          {pick('Immediate Care Steps', remedies.length > 0 ? 'तुरंत राहत के उपाय' : 'अभी क्या करें')}
        </SectionTitle>
        {tips.map((tip, index) => (
          <View key={tip} accessible className="flex-row gap-2.5">
            <View className="h-[22px] w-[22px] justify-center rounded-full" style={{ backgroundColor: accent.strong }}>
              <Label
                className="text-center text-[11px] font-extrabold leading-4"
                style={{ color: inkOn(accent.strong) }}
              >
                {index + 1}
              </Label>
            </View>
            <Text className="flex-1 text-sm leading-[22px]">{tip}</Text>
          </View>
        ))}
      </View>
      {remedies.length > 0 && (
        <View className="gap-2">
          <View className="flex-row items-center gap-2">
            <Sparkles size={16} color={theme.semantics.purple} />
            <Heading size="xs" aria-level={4} className="flex-1">
              {pick('Recommended Remedies', 'अनुशंसित प्राकृतिक उपचार')}
            </Heading>
          </View>
          <View className="flex-row flex-wrap gap-2">
            {remedies.map(({ label }) => (
              <Badge key={label} label={label} tone="purple" icon={Check} className="py-1.5" />
            ))}
          </View>
        </View>
      )}
    </CardSurface>
  );
}
