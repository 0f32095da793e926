import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';

const PAGES = [1, 2, 3];

export function PageProgress({ page }: { page: number }) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={pick(`Step ${page} of ${PAGES.length}`, `${PAGES.length} में से चरण ${page}`)}
      className="flex-row justify-center gap-1.5"
    >
      {PAGES.map((bar) => (
        <View
          key={bar}
          className="h-[5px] rounded-full web:transition-all web:duration-300"
          style={{ width: bar === page ? 40 : 28, backgroundColor: bar <= page ? colors.primary : colors.border }}
        />
      ))}
    </View>
  );
}
