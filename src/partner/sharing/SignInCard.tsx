/*
 * Invites somebody without a signed-in account to sign in or create one. The button does not
 * navigate by itself: it opens a drawer, and the choice made there leads to the account screen or
 * the login screen through onNavigate. Whether the drawer is open is the only state.
 */
import { CircleCheck, Heart, Lock } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { AccountRequiredDrawer } from '@/ui/overlays/AccountRequiredDrawer';
import { Text } from '@/ui/text/Text';
import { PromptCard } from '../pieces';

/**
 * The keys are the language codes, so promise[language] picks the text. The English text is also
 * the React key and has to differ between entries.
 */
const PROMISES = [
  { en: 'Direct email invitation sent to your partner', hi: 'साथी के ईमेल पर सीधा निमंत्रण पत्र' },
  { en: 'Full granular control over what is shared', hi: 'तारीख, लक्षण और मूड पर आपका पूरा नियंत्रण' },
  { en: 'Smart auto-sync with background cache', hi: 'बैटरी बचाने वाला स्मार्ट बैकग्राउंड सिंक' },
];

/**
 * Without onNavigate the card still renders and the drawer still opens, but neither choice in it
 * leads anywhere.
 */
export function SignInCard({ onNavigate }: Partial<Pick<ScreenNavigationProps, 'onNavigate'>>) {
  const { pick, language } = useLanguage();
  const { destructive, success } = useTheme().theme.semantics;
  // Set by the button and cleared by the drawer's onClose. The drawer stays mounted and is shown
  // or hidden through visible.
  const [isAsking, setAsking] = useState(false);
  return (
    <PromptCard
      icon={<Heart size={28} color={destructive} fill={destructive} />}
      tone="destructive"
      title={pick('Connect with Your Partner', 'अपने पार्टनर से जुड़ें')}
      message={pick(
        'Share or view period dates, fertility windows, and partner support tips with encrypted cloud sync.',
        'साथी के साथ माहवारी तारीख, ओव्यूलेशन व देखभाल सलाह सुरक्षित साझा करने के लिए लॉगिन करें।',
      )}
    >
      <View className="gap-2.5 rounded-2xl bg-secondary p-3.5">
        {PROMISES.map((promise) => (
          <View key={promise.en} className="flex-row items-center gap-2.5">
            <CircleCheck size={16} color={success} />
            <Text className="flex-1 text-[13px] font-medium leading-5">{promise[language]}</Text>
          </View>
        ))}
      </View>
      <Button
        size="lg"
        icon={Lock}
        label={pick('Sign In or Create Account', 'लॉगिन या नया खाता बनाएं')}
        onPress={() => setAsking(true)}
      />
      <AccountRequiredDrawer
        feature="partner"
        visible={isAsking}
        onClose={() => setAsking(false)}
        onCreateAccount={() => onNavigate?.('CloudSync')}
        onLogin={() => onNavigate?.('ProfileSecurity')}
      />
    </PromptCard>
  );
}
