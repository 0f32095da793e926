/*
 * Shows a card in the success tone with one call button per entry of a fixed helpline list. A
 * press goes from the button to the system through a tel: link, and only a failed opening travels
 * back up, as a sentence already in the user's language, through onError. Nothing here keeps
 * state, so the parent decides how that message appears.
 */
import { Phone, ShieldCheck } from 'lucide-react-native';
import { View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { openExternal } from '@/platform/links';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { inkOn, type Tone, useTone } from '@/ui/look/tones';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { CardSurface } from '../CardSurface';

type Helpline = { number: string; name: Bilingual; tone: Tone };
type OnError = { onError: (message: string) => void };

/**
 * The number doubles as the React key, so no two entries may share one. The buttons split a single
 * row equally, so a further entry narrows them all.
 */
const HELPLINES: Helpline[] = [
  { number: '108', name: { en: 'Health Helpline', hi: 'राष्ट्रीय स्वास्थ्य' }, tone: 'destructive' },
  { number: '1091', name: { en: "Women's Helpline", hi: 'महिला हेल्पलाइन' }, tone: 'purple' },
];

export function HelplineCard({ onError }: OnError) {
  const { t } = useLanguage();
  const { strong, soft, border } = useTone('success');
  return (
    <CardSurface className="gap-2 shadow-none" style={{ backgroundColor: soft, borderColor: border }}>
      <View className="flex-row items-center gap-2.5">
        <ShieldCheck size={22} color={strong} />
        <Heading size="sm" aria-level={2} className="flex-1 font-extrabold">
          {t('wellness.helplineTitle')}
        </Heading>
      </View>
      <InfoParagraph>{t('wellness.helplineDesc')}</InfoParagraph>
      <View className="mt-2 flex-row gap-2">
        {HELPLINES.map((helpline) => (
          <CallButton key={helpline.number} {...helpline} onError={onError} />
        ))}
      </View>
    </CardSurface>
  );
}

function CallButton({ number, name, tone, onError }: Helpline & OnError) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const { strong, border, text } = useTone(tone);
  // Serves as the visible text and the spoken label alike, "Call 108" for the first entry; the
  // helpline's name is the spoken hint.
  const label = pick(`Call ${number}`, `कॉल ${number}`);

  async function call() {
    // A successful opening ends here without a message. Otherwise the message repeats the number,
    // so that it can be dialled by hand or on another phone.
    if (await openExternal(`tel:${number}`)) return;
    onError(pick(`Unable to open dialer. Call ${number} directly.`, `डायलर नहीं खुल सका। ${number} डायल करें।`));
  }

  return (
    <Touchable
      accessibilityLabel={label}
      accessibilityHint={name[language]}
      haptic="heavy"
      className="flex-1 items-center justify-between rounded-2xl border px-1.5 py-3"
      style={{ backgroundColor: colors.card, borderColor: border }}
      onPress={call}
    >
      <View className="mb-1.5 h-9 w-9 items-center justify-center rounded-full" style={{ backgroundColor: strong }}>
        <Phone size={17} color={inkOn(strong)} />
      </View>
      <Label className="text-center text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
        {name[language]}
      </Label>
      <Label className="text-base font-extrabold" style={{ color: text }}>
        {label}
      </Label>
    </Touchable>
  );
}
