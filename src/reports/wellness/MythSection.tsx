/*
 * Lists the myth cards under a heading with a "Shareable" badge. Each card picks its texts in the
 * current language, shows them, and on a press of its button hands the same texts to onShare as a
 * story. The section passes that callback straight through to the cards and does no sharing
 * itself.
 */
import { Share2, Stethoscope } from 'lucide-react-native';
import { View } from 'react-native';
import type { MythStory } from '@/cycle/storyCard/payload';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { useLegible } from '@/ui/look/legible';
import { Text } from '@/ui/text/Text';
import { CardSurface } from '../CardSurface';
import { ChapterHeading } from './ChapterHeading';
import { MYTH_BUSTERS, type MythBuster } from './mythBusters';

/**
 * This one goes to the button as its tone unchanged, while MYTH_RED first passes through legible
 * because it colours body text.
 */
const SHARE_GREEN = '#16A34A';
const MYTH_RED = '#EF4444';

type OnShare = { onShare: (story: MythStory) => void };

export function MythSection({ onShare }: OnShare) {
  const { pick } = useLanguage();
  const { accent } = useAccent();
  return (
    <View className="gap-3">
      <ChapterHeading icon={Stethoscope} title={pick('Doctor-Verified Myth vs Fact', 'डॉक्टर-सत्यापित मिथक बनाम सच')}>
        <Badge
          label={pick('Shareable', 'शेयर करें')}
          variant="outline"
          size="sm"
          uppercase
          style={{ borderColor: accent }}
        />
      </ChapterHeading>
      {MYTH_BUSTERS.map((buster) => (
        <MythCard key={buster.id} buster={buster} onShare={onShare} />
      ))}
    </View>
  );
}

/**
 * The share buttons all carry the same label, so the tag is added as the hint to tell a screen
 * reader user which card a button belongs to.
 */
function MythCard({ buster, onShare }: OnShare & { buster: MythBuster }) {
  const { pick } = useLanguage();
  const legible = useLegible();
  const tag = pick(buster.tagEn, buster.tagHi);
  // Picked once for both uses, so the shared story matches the card in wording and language. The
  // "Myth:" and "Fact:" prefixes with their marks are added only for display; the story gets the
  // bare sentences.
  const myth = pick(buster.mythEn, buster.mythHi);
  const fact = pick(buster.factEn, buster.factHi);
  return (
    <CardSurface className="gap-2">
      <View className="mb-1 flex-row items-center justify-between gap-2">
        <Badge label={tag} size="sm" uppercase />
        <Button
          label={pick('Share Card', 'WhatsApp पर शेयर करें')}
          accessibilityHint={tag}
          icon={Share2}
          variant="soft"
          tone={SHARE_GREEN}
          size="sm"
          className="shrink rounded-full"
          labelClassName="text-xs leading-[18px]"
          onPress={() => onShare({ type: 'myth', tag, myth, fact })}
        />
      </View>
      <Text className="text-[15px] font-bold leading-[23px]" style={{ color: legible(MYTH_RED) }}>
        {pick(`❌ Myth: ${myth}`, `❌ मिथक: ${myth}`)}
      </Text>
      <Text className="text-sm leading-[22px]">{pick(`✅ Fact: ${fact}`, `✅ सच: ${fact}`)}</Text>
    </CardSurface>
  );
}
