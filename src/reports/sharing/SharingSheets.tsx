/*
 * Renders the sheets behind the sharing buttons: the choice of PDF sections, the notice that a
 * preview is ready, and the doctor's summary. All are mounted together and each decides from the
 * sharing object whether it is visible. The options and doctor sheets read one shared field, so
 * they can't both be open, whereas the ready sheet follows the preview file and is independent of
 * that field. User actions go back into the same object, whose new state then opens or closes the
 * sheets.
 */
import { Check, Download, FileText } from 'lucide-react-native';
import { Fragment } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { dialogBodyHeight } from '@/ui/overlays/sheet/layout';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import type { DoctorClinicalSummary } from '../types';
import { DoctorSummary } from './DoctorSummary';
import type { PdfSection, ReportSharing } from './useReportSharing';

/**
 * Spread into buttons that share a row, where flex-1 gives them equal widths. The const assertion
 * keeps the size as the literal 'lg' instead of widening it to string.
 */
const WIDE_BUTTON = { size: 'lg', className: 'flex-1 px-2' } as const;

/**
 * Sets the order of the rows. The doctor's summary is a section too but has no switch here, so it
 * keeps its starting value of true and goes into each PDF.
 */
const SWITCHES: (Bilingual & { section: PdfSection })[] = [
  { section: 'includePeriodHistory', en: 'Period History', hi: 'मासिक धर्म इतिहास' },
  { section: 'includeSymptomsAndMoods', en: 'Symptoms & Moods', hi: 'लक्षण एवं मनोदशा' },
  { section: 'includeWater', en: 'Water Intake', hi: 'दैनिक पानी' },
  { section: 'includeSleep', en: 'Sleep Duration', hi: 'नींद की अवधि' },
  { section: 'includeNotes', en: 'Personal Notes', hi: 'स्वास्थ्य टिप्पणियाँ' },
];

type SheetProps = { sharing: ReportSharing };

/**
 * Reads the window height through a hook, so the limit is worked out again when the window
 * changes, such as on rotation. Being a hook itself, it must be called unconditionally at the top
 * of a component.
 */
const useMaxBodyHeight = () => dialogBodyHeight(useWindowDimensions().height);

/**
 * The summary is passed beside the sharing object because that object carries the actions and the
 * sheet state, not the report's content.
 */
export function SharingSheets({ sharing, summary }: SheetProps & { summary: DoctorClinicalSummary }) {
  return (
    <>
      <PdfOptionsSheet sharing={sharing} />
      <PdfReadySheet sharing={sharing} />
      <DoctorSheet sharing={sharing} summary={summary} />
    </>
  );
}

/**
 * Changing a switch updates the sharing state at once, and the next preview or save uses it. There
 * is nothing to confirm, and closing the sheet keeps the choices.
 */
function PdfOptionsSheet({ sharing }: SheetProps) {
  const { pick, language } = useLanguage();
  const maxBodyHeight = useMaxBodyHeight();
  // Gives both footer buttons the same busy flag, since preview and save go through one runner:
  // while either works, both show it. The busy label repeats the normal one, so the wording stays
  // the same during the work.
  const named = (label: string) => ({ ...WIDE_BUTTON, label, busyLabel: label, busy: sharing.isPdfBusy });
  return (
    <SheetFrame
      visible={sharing.sheet === 'options'}
      onClose={sharing.closeSheet}
      title={pick('Export PDF', 'PDF रिपोर्ट')}
      maxBodyHeight={maxBodyHeight}
      footer={
        <>
          <Divider className="-mx-5 -mt-3" />
          <View className="flex-row gap-3">
            <Button
              {...named(pick('Preview', 'देखें'))}
              icon={FileText}
              variant="outline"
              onPress={sharing.handlePreviewPDF}
            />
            <Button {...named(pick('Save PDF', 'सहेजें'))} icon={Download} onPress={sharing.handleGeneratePDF} />
          </View>
        </>
      }
    >
      <View className="-mt-2">
        {SWITCHES.map(({ section, ...label }, index) => (
          <Fragment key={section}>
            {index > 0 && <Divider />}
            <ToggleRow
              title={label[language]}
              value={sharing.sections[section]}
              className="py-3"
              onValueChange={(isOn) => sharing.include(section, isOn)}
            />
          </Fragment>
        ))}
      </View>
    </SheetFrame>
  );
}

/**
 * Opens once an exported file has been stored and closes when that file is forgotten. A preview
 * leaves the options sheet's state alone, so closing this one leads back to the options if they
 * were still open. Sharing does not close it, so the same file can be shared again.
 */
function PdfReadySheet({ sharing }: SheetProps) {
  const { pick } = useLanguage();
  return (
    <PlainSheet isOpen={sharing.hasPreview} onClose={sharing.closePreview} className="px-0">
      <View className="grow items-center justify-center gap-1 px-8 pb-6 pt-3">
        <IconTile icon={Check} tone="success" size={64} className="mb-2" style={{ borderRadius: 32 }} />
        <Heading isTitle className="text-center font-extrabold">
          {pick('PDF Report Ready', 'PDF रिपोर्ट तैयार है')}
        </Heading>
        <InfoParagraph className="text-center">
          {pick(
            'Ready to save or share with your healthcare provider.',
            'आप इसे अपने डॉक्टर या व्यक्तिगत रिकॉर्ड के लिए साझा कर सकती हैं।',
          )}
        </InfoParagraph>
      </View>
      <Divider className="w-full" />
      <View className="w-full flex-row gap-3 px-5 pt-3">
        <Button {...WIDE_BUTTON} label={pick('Close', 'बंद करें')} variant="outline" onPress={sharing.closePreview} />
        <Button
          {...WIDE_BUTTON}
          label={pick('Share', 'साझा करें')}
          icon={Download}
          onPress={sharing.handleSharePreview}
        />
      </View>
    </PlainSheet>
  );
}

/**
 * Confirming exports nothing yet: openOptions replaces 'doctor' with 'options' in the shared
 * field, which hides this sheet and shows the PDF choices in one update.
 */
function DoctorSheet({ sharing, summary }: SheetProps & { summary: DoctorClinicalSummary }) {
  const { t, pick } = useLanguage();
  const maxBodyHeight = useMaxBodyHeight();
  return (
    <SheetFrame
      visible={sharing.sheet === 'doctor'}
      onClose={sharing.closeSheet}
      title={pick('Doctor Summary', 'डॉक्टर सारांश')}
      maxBodyHeight={maxBodyHeight}
      footer={<Divider className="-mx-5 -mt-3" />}
      cancelLabel={pick('Close', 'बंद करें')}
      confirmLabel={t('reports.exportPdf')}
      confirmIcon={Download}
      confirmHaptic="selection"
      onConfirm={sharing.openOptions}
    >
      <DoctorSummary summary={summary} />
    </SheetFrame>
  );
}
