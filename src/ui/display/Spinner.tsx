import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';

export function Spinner(props: ActivityIndicatorProps) {
  const { accent } = useAccent();
  const { pick } = useLanguage();
  return (
    <ActivityIndicator
      testID="spinner"
      accessibilityLabel={pick('Loading', 'लोड हो रहा है')}
      color={accent}
      {...props}
    />
  );
}
