import { useLanguage } from '@/i18n/LanguageProvider';
import { SheetFrame, type SheetFrameProps } from '@/ui/overlays/SheetFrame';
import type { FieldEditor } from './useFieldEditor';

type EditorSheetProps = Omit<SheetFrameProps, 'visible' | 'onClose'> & { editor: FieldEditor };

export function EditorSheet({ editor, ...frame }: EditorSheetProps) {
  const { t } = useLanguage();
  return (
    <SheetFrame
      visible={editor.isOpen}
      onClose={editor.close}
      errorMessage={editor.failure}
      closeLabel={t('alerts.cancel')}
      confirmLabel={t('save')}
      confirmHaptic="none"
      {...frame}
    />
  );
}
