import { Image, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { parseDateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { getSeasonalLogoSource } from '@/theme/seasonalLogo';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { useToday } from '@/ui/lifecycle/useToday';

/** Today's logo in a round frame, with a soft light of the theme's colour behind it. */
export function GlowingLogo({ size }: { size: number }) {
  const { t } = useLanguage();
  const { colors, isDark } = useTheme();
  const { accent, tint } = useAccent();
  const today = useToday();
  const glowSize = Math.round(size * 2.5);
  const glow = isDark ? 0.36 : 0.2;

  return (
    <View className="items-center justify-center">
      <View pointerEvents="none" className="absolute" style={{ width: glowSize, height: glowSize }}>
        <Svg width={glowSize} height={glowSize} viewBox="0 0 2 2">
          <Defs>
            <RadialGradient id="logoGlow">
              <Stop offset={0.35} stopColor={accent} stopOpacity={glow} />
              <Stop offset={0.55} stopColor={accent} stopOpacity={glow * 0.36} />
              <Stop offset={0.76} stopColor={accent} stopOpacity={glow * 0.1} />
              <Stop offset={1} stopColor={accent} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle cx={1} cy={1} r={1} fill="url(#logoGlow)" />
        </Svg>
      </View>
      <View className="rounded-full border p-1" style={{ backgroundColor: colors.card, borderColor: tint(0.18) }}>
        <Image
          source={getSeasonalLogoSource(parseDateKey(today))}
          accessibilityLabel={t('appName')}
          style={{ width: size, height: size, borderRadius: size / 2 }}
        />
      </View>
    </View>
  );
}
