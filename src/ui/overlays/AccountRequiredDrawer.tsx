import { CircleCheck, Cloud, HeartHandshake, ShieldCheck } from 'lucide-react-native';
import { useWindowDimensions, View } from 'react-native';
import { isOwnKey } from '@/base/guards';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Button } from '../controls/Button';
import { Touchable } from '../controls/Touchable';
import type { IconComponent } from '../display/Icon';
import { IconTile } from '../display/IconTile';
import { Heading } from '../text/Heading';
import { Text } from '../text/Text';
import { ActionsheetScrollView } from './Actionsheet';
import { PlainSheet } from './PlainSheet';

type Pitch = { icon: IconComponent; title: Bilingual; subtitle: Bilingual; benefits: Bilingual[] };

const PITCHES = {
  sync: {
    icon: Cloud,
    title: { en: 'Sync Your Data', hi: 'अपना डेटा सिंक करें' },
    subtitle: { en: 'Keep encrypted backups synced across your devices.', hi: 'सभी डिवाइसों पर एन्क्रिप्टेड बैकअप रखें।' },
    benefits: [
      { en: 'Encrypted cloud backup', hi: 'एन्क्रिप्टेड क्लाउड बैकअप' },
      { en: 'Easy restore across devices', hi: 'डिवाइस बदलने पर पुनर्प्राप्ति' },
      { en: 'Full control over your vault', hi: 'पूर्ण डेटा नियंत्रण' },
    ],
  },
  partner: {
    icon: HeartHandshake,
    title: { en: 'Connect Partner', hi: 'पार्टनर से जुड़ें' },
    subtitle: {
      en: 'Create an account to connect and share updates securely.',
      hi: 'पार्टनर के साथ साझा करने के लिए खाता बनाएँ।',
    },
    benefits: [
      { en: 'Private invite-only link', hi: 'निजी आमंत्रण कनेक्शन' },
      { en: 'Selective cycle sharing', hi: 'चुनिंदा चक्र जानकारी साझा' },
      { en: 'Revoke access anytime', hi: 'कभी भी डिस्कनेक्ट करें' },
    ],
  },
} satisfies Record<string, Pitch>;

const GENERAL_PITCH: Pitch = {
  icon: ShieldCheck,
  title: { en: 'Account Required', hi: 'खाता आवश्यक है' },
  subtitle: { en: 'Create a free account to unlock this feature.', hi: 'इस सुविधा के लिए निःशुल्क खाता बनाएँ।' },
  benefits: [
    { en: 'Secure backup', hi: 'सुरक्षित बैकअप' },
    { en: 'Cross-device sync', hi: 'डिवाइस सिंक' },
    { en: 'Private data control', hi: 'निजी डेटा नियंत्रण' },
  ],
};

type AccountRequiredDrawerProps = {
  visible: boolean;
  onClose: () => void;
  feature?: keyof typeof PITCHES | (string & {});
  title?: string;
  subtitle?: string;
  benefits?: string[];
  onCreateAccount: () => void;
  onLogin: () => void;
};

/** Says what an account would give her, where she has reached something that needs one. */
export function AccountRequiredDrawer(props: AccountRequiredDrawerProps) {
  const { visible, onClose, feature = 'sync', title, subtitle, onCreateAccount, onLogin } = props;
  const { language, pick } = useLanguage();
  const { colors, isDark, theme } = useTheme();
  const { accent, tint } = useAccent();
  const { height } = useWindowDimensions();
  const pitch = isOwnKey(PITCHES, feature) ? PITCHES[feature] : GENERAL_PITCH;
  const benefits = props.benefits ?? pitch.benefits.map((benefit) => benefit[language]);

  const closeAnd = (action: () => void) => () => {
    onClose();
    action();
  };

  return (
    <PlainSheet isOpen={visible} onClose={onClose} className="px-5">
      <View className="w-full shrink gap-4" style={{ maxHeight: Math.round(height * 0.85) }}>
        <ActionsheetScrollView
          showsVerticalScrollIndicator={false}
          style={{ maxHeight: Math.round(height * 0.62) }}
          contentContainerClassName="items-center gap-4 pt-2"
        >
          <IconTile icon={<pitch.icon size={28} color={accent} />} size={60} background={tint(isDark ? 0.2 : 0.1)} />
          <View className="gap-1">
            <Heading isTitle className="text-center font-extrabold">
              {title || pitch.title[language]}
            </Heading>
            <Text className="text-center text-sm text-muted-foreground">{subtitle || pitch.subtitle[language]}</Text>
          </View>
          <View className="w-full gap-3 rounded-2xl p-4" style={{ backgroundColor: colors.cardSecondary }}>
            {benefits.map((benefit) => (
              <View key={benefit} className="flex-row items-center gap-3">
                <CircleCheck size={17} color={theme.semantics.success} />
                <Text className="flex-1 text-sm font-semibold">{benefit}</Text>
              </View>
            ))}
          </View>
        </ActionsheetScrollView>
        <View className="gap-2.5">
          <Button size="lg" label={pick('Create Account', 'खाता बनाएँ')} onPress={closeAnd(onCreateAccount)} />
          <Button size="lg" variant="outline" label={pick('Log In', 'लॉग इन करें')} onPress={closeAnd(onLogin)} />
          <Touchable
            accessibilityLabel={pick('Not now', 'अभी नहीं')}
            haptic="light"
            className="min-h-11 items-center justify-center"
            onPress={() => onClose()}
          >
            <Text className="text-[13px] font-semibold text-muted-foreground">{pick('Not now', 'अभी नहीं')}</Text>
          </Touchable>
        </View>
      </View>
    </PlainSheet>
  );
}
