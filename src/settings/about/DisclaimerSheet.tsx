/*
 * Shows the medical disclaimer in a bottom sheet, in the current language. The caller owns the
 * open state; the sheet only reports through onClose, which both the sheet itself and the button
 * use. The text scrolls in an area of limited height while the button stays below it, so it
 * remains in reach however long the text gets.
 */
import { CircleAlert } from 'lucide-react-native';
import { useWindowDimensions } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { IconTile } from '@/ui/display/IconTile';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';

/**
 * Exported apart from the sheet so that other screens can name it with the same words. Its keys
 * are the language codes, which lets it be indexed by the current language.
 */
export const DISCLAIMER_TITLE = { en: 'Medical Disclaimer', hi: 'चिकित्सा अस्वीकरण' };

/**
 * One string for each paragraph. The two languages needn't have the same number, here three and
 * two, because each list is joined on its own and paragraphs are never paired across languages.
 */
const DISCLAIMER = {
  en: [
    'Miravel Care is meant only for logging your own menstrual health, estimating your cycle and general wellness information.',
    'It is NOT a medical device, and it does NOT give a medical diagnosis, clinical treatment or contraceptive protection. Its predictions are statistical estimates: stress, illness or hormonal shifts can change your cycle.',
    'Please take any medical concern to a qualified gynaecologist or healthcare professional.',
  ],
  hi: [
    'मिरावेल केयर केवल स्वास्थ्य का रिकॉर्ड रखने, मासिक चक्र को समझने और सामान्य जागरूकता के लिए है।',
    'यह डॉक्टर की जांच, इलाज या सलाह का विकल्प नहीं है, और गर्भधारण होने या न होने की कोई गारंटी नहीं देता। कोई भी स्वास्थ्य समस्या या असामान्य लक्षण हो, तो योग्य स्त्री रोग विशेषज्ञ या डॉक्टर से ज़रूर मिलें।',
  ],
};

export function DisclaimerSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { pick, language } = useLanguage();
  // Read through the hook rather than once, so the limit follows a rotation or resize. The text
  // gets at most 56% of the window: at a height of 800 that is 448, and the rest is left for the
  // button and the sheet's own edges.
  const { height } = useWindowDimensions();
  return (
    <PlainSheet isOpen={isOpen} onClose={onClose}>
      <ActionsheetScrollView
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: Math.round(height * 0.56) }}
        contentContainerClassName="items-center gap-3 pt-2"
      >
        <IconTile icon={CircleAlert} tone="warning" size={56} />
        <Heading isTitle className="text-center">
          {DISCLAIMER_TITLE[language]}
        </Heading>
        <InfoParagraph className="text-center">{DISCLAIMER[language].join('\n\n')}</InfoParagraph>
      </ActionsheetScrollView>
      <Button label={pick('Understood', 'ठीक है')} size="lg" className="mt-5 w-full" onPress={onClose} />
    </PlainSheet>
  );
}
