import { useEffect, useState } from 'react';
import { Image, StatusBar, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { page } from '@/platform/page';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/text/Text';

const LOGO = require('../../assets/logo.png');
const LOGO_SIZE = { width: 140, height: 140 };

type SplashProps = {
  background?: string;
  /** Given when the start has failed; the splash then says so and offers another try. */
  onRetry?: () => void;
};

export function Splash({ background = '#fff5f8', onRetry }: SplashProps) {
  return (
    <View testID="splash" className="flex-1 items-center justify-center" style={{ backgroundColor: background }}>
      <StatusBar barStyle="dark-content" backgroundColor={background} />
      <Image source={LOGO} resizeMode="contain" fadeDuration={0} style={LOGO_SIZE} accessibilityLabel="Miravel" />
      {onRetry && <StartFailure onRetry={onRetry} />}
    </View>
  );
}

function StartFailure({ onRetry }: { onRetry: () => void }) {
  const { pick } = useLanguage();
  const [isBlocked, setBlocked] = useState(false);
  useEffect(() => {
    page.isStorageBlocked().then(setBlocked);
  }, []);

  return (
    <View className="mt-6 max-w-80 items-center gap-5 px-6">
      {/* The splash is light in every theme, so the theme's text colour won't do. */}
      <Text role="alert" className="text-center text-[15px] font-medium leading-6 text-[#475467]">
        {isBlocked
          ? pick(
              "Your browser doesn't let this page store anything. Allow it in the browser's settings, then try again.",
              'आपका ब्राउज़र इस पेज को कुछ भी सहेजने नहीं दे रहा। ब्राउज़र की सेटिंग्स में इसकी अनुमति दें, फिर कोशिश करें।',
            )
          : pick(
              "Miravel couldn't open just now. Nothing has been lost.",
              'मिरावेल अभी खुल नहीं पाया। आपका कोई डेटा नहीं खोया है।',
            )}
      </Text>
      <Button
        label={pick('Try again', 'फिर से कोशिश करें')}
        size="lg"
        className="px-8"
        onPress={() => (isBlocked ? page.reload() : onRetry())}
      />
    </View>
  );
}
