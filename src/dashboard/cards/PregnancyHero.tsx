/*
 * Draws the violet dashboard card for pregnancy mode, with a title, the due date and a button. The
 * date row and the button share one handler and lead to the same screen, so a date is both shown
 * and set from here. The colours are fixed in the code and don't follow the theme.
 */
import { Baby, CalendarHeart } from 'lucide-react-native';
import { View } from 'react-native';
import { readableDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import type { HomeCycle } from '../homeData';
import type { Navigate } from './pieces';

/**
 * Passed whole as the card's style. The border colour is used again for the button's label, which
 * has to stand out on white.
 */
const VIOLET = { backgroundColor: '#7C3AED', borderColor: '#6D28D9' };
const WHITE = '#FFFFFF';

/**
 * Asks for just two fields of HomeCycle, so the card can't come to depend on predictions without a
 * change here.
 */
type PregnancyHeroProps = Navigate & Pick<HomeCycle, 'profile' | 'isPregnant'>;

export function PregnancyHero({ profile, isPregnant, onNavigate }: PregnancyHeroProps) {
  const { t, pick, language } = useLanguage();
  // A missing profile and a profile without a date look the same below: both show the "Set date"
  // prompt.
  const dueDate = profile?.pregnancyDueDate;
  const manage = () => onNavigate('PregnancyMode');
  // The isPregnant flag affects nothing but the heading: when it is false, the title comes from
  // the translation table instead of the inline pair.
  return (
    <Card className="gap-4 rounded-[28px] p-5" style={VIOLET}>
      <Glow color="#F0ABFC" opacity={0.55} />
      <View className="gap-3">
        <View className="flex-row items-center gap-1.5 self-start rounded-full bg-white/20 px-3 py-1">
          <Baby size={14} color={WHITE} />
          <Label className="text-xs font-bold leading-[18px] text-white">
            {pick('Pregnancy Mode Active', 'गर्भावस्था मोड सक्रिय')}
          </Label>
        </View>
        <Heading size="xl" aria-level={2} className="font-extrabold text-white">
          {isPregnant ? pick('Your Pregnancy Journey', 'मातृत्व यात्रा') : t('appMode.motherTitle')}
        </Heading>
      </View>
      <Touchable className="flex-row items-center gap-3.5 rounded-[20px] bg-white/15 px-4 py-3.5" onPress={manage}>
        <CalendarHeart size={30} color={WHITE} strokeWidth={1.6} />
        <View className="flex-1">
          <Label className="text-xs font-semibold leading-[18px] text-white">{pick('Due Date', 'प्रसव तिथि')}</Label>
          <Label className="text-xl font-extrabold text-white">
            {dueDate ? readableDate(dueDate, language) : pick('Set date', 'सेट करें')}
          </Label>
        </View>
      </Touchable>
      <Touchable className="min-h-12 justify-center rounded-2xl bg-white px-4 py-2" onPress={manage}>
        <Label className="text-center font-extrabold" style={{ color: VIOLET.borderColor }}>
          {pick('Manage Pregnancy Mode', 'गर्भावस्था विवरण प्रबंधित करें')}
        </Label>
      </Touchable>
    </Card>
  );
}
