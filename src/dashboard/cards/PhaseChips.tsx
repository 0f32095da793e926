/*
 * Draws a row of coloured chips that name the ring's phases, each opening a popup with a short
 * explanation. A chip's id links three things: its texts in CHIPS, its colours in the phase
 * palette and its React key. The chips take no props and keep no state, so language, colours and
 * popup all come from hooks.
 */
import { View } from 'react-native';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import { Label } from '@/ui/text/Label';

/**
 * The chips appear in this order. Each id must also be a key of the phase palette, and "as const"
 * keeps the ids as literal types so the compiler can check that lookup. Both languages need the
 * same three fields, because the component reads whichever one is active.
 */
const CHIPS = [
  {
    id: 'period',
    en: {
      label: 'Period',
      title: 'Period (Menstrual Phase)',
      desc: 'Your cycle starts here, as the lining of the womb sheds. Warmth, plenty of water and rest help most.',
    },
    hi: {
      label: 'पीरियड',
      title: 'पीरियड (मासिक धर्म चरण)',
      desc: 'चक्र यहीं से शुरू होता है, जब गर्भाशय की परत निकलती है। गरमाहट, भरपूर पानी और आराम सबसे ज़्यादा मदद करते हैं।',
    },
  },
  {
    id: 'ovulation',
    en: {
      label: 'Ovulation',
      title: 'Ovulation & Fertile Window',
      desc: 'An ovary releases an egg. These are your most fertile days, and they usually come with more energy.',
    },
    hi: {
      label: 'ओव्यूलेशन',
      title: 'ओव्यूलेशन (सबसे उर्वर दिन)',
      desc: 'अंडाशय से अंडा निकलता है। ये आपके सबसे उर्वर दिन हैं, और इनमें अक्सर ऊर्जा भी ज़्यादा रहती है।',
    },
  },
  {
    id: 'pms',
    en: {
      label: 'PMS',
      title: 'PMS (Pre-Menstrual Window)',
      desc: 'The 1 to 5 days before your next period. You may feel more sensitive or have cravings; calm self-care helps.',
    },
    hi: {
      label: 'पीएमएस',
      title: 'पीएमएस (पीरियड से पहले के दिन)',
      desc: 'अगले पीरियड से पहले के 1 से 5 दिन। मन भावुक हो सकता है या कुछ खाने की तलब हो सकती है; सुकून से अपना ध्यान रखें।',
    },
  },
] as const;

/** The ring's legend. A tap explains a colour. */
export function PhaseChips() {
  const { isHi } = useLanguage();
  const palette = usePhasePalette();
  const { isSmallPhone } = useResponsiveLayout();
  const popup = useCustomPopup();
  return (
    <View className="flex-row flex-wrap justify-center gap-1.5">
      {CHIPS.map(({ id, en, hi }) => {
        // Picks the whole text object at once, so the label on the chip and the popup it opens
        // can't end up in different languages.
        const { label, title, desc } = isHi ? hi : en;
        // The track colour fills the chip, the stroke colours its dot and the text colour its
        // label.
        const { stroke, track, text } = palette[id];
        // The chip is 30 points high, and 8 more above and below make a touch area of 46. The
        // sides get no extra because neighbouring chips sit close together and their areas would
        // overlap.
        return (
          <Touchable
            key={id}
            accessibilityLabel={`${label} info`}
            hitSlop={{ top: 8, bottom: 8 }}
            className={cn('h-[30px] flex-row items-center rounded-full', isSmallPhone ? 'gap-1 px-2' : 'gap-1.5 px-3')}
            style={{ backgroundColor: track }}
            onPress={() => popup.alert(title, desc, 'info')}
          >
            <View className="h-2 w-2 rounded-full" style={{ backgroundColor: stroke }} />
            <Label
              className={cn('font-bold leading-[18px]', isSmallPhone ? 'text-[11px]' : 'text-xs')}
              style={{ color: text }}
            >
              {label}
            </Label>
          </Touchable>
        );
      })}
    </View>
  );
}
