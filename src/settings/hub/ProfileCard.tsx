import { ChevronRight } from 'lucide-react-native';
import { View } from 'react-native';
import { firstCharacter } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import { resolveAppMode } from '@/storage/profile';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

export function ProfileCard({ profile, onPress }: { profile: UserProfile; onPress: () => void }) {
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  const { accent, soft, tint } = useAccent();
  const name = profile.nickname || profile.name || 'Miravel';
  const cycleDays = profile.avgCycleLength || DEFAULT_CYCLE_DAYS;
  const periodDays = profile.avgPeriodLength || DEFAULT_PERIOD_DAYS;
  const subtitle = {
    period: pick(`${cycleDays}d cycle · ${periodDays}d period`, `${cycleDays} दिन चक्र · ${periodDays} दिन अवधि`),
    mother: t('appMode.motherShort'),
    partner: t('partnerMode.liveSync'),
  }[resolveAppMode(profile)];

  return (
    <Touchable accessibilityLabel={pick('Profile & Security', 'प्रोफ़ाइल और सुरक्षा')} onPress={onPress}>
      <Card className="flex-row items-center gap-3.5 rounded-3xl pr-3">
        <View
          className="h-14 w-14 items-center justify-center rounded-full border-2"
          style={{ backgroundColor: soft, borderColor: tint(0.35) }}
        >
          <Text maxFontSizeMultiplier={0} className="text-xl font-extrabold leading-8" style={{ color: accent }}>
            {firstCharacter(name).toUpperCase()}
          </Text>
        </View>
        <View className="flex-1">
          <Text numberOfLines={1} className="text-lg font-extrabold">
            {name}
          </Text>
          <Label className="text-[13px] leading-5 text-muted-foreground">{subtitle}</Label>
        </View>
        <ChevronRight size={18} color={colors.textMuted} />
      </Card>
    </Touchable>
  );
}
