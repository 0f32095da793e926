import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Haptics } from '@/ui/motion/haptics';

type EditorState = { isOpen: boolean; text: string; refusal?: string; failure?: string };

export type FieldEditor = ReturnType<typeof useFieldEditor>;

export const FAILED_TO_SAVE = { en: 'Failed to save', hi: 'सहेजने में विफल' };

/** A sheet with one field. It stays open, with what she typed, until just that has been stored. */
export function useFieldEditor() {
  const { language } = useLanguage();
  const [state, setState] = useState<EditorState>({ isOpen: false, text: '' });
  const close = () => setState((shown) => ({ ...shown, isOpen: false }));
  const tell = (problem: Partial<EditorState>) => setState(({ isOpen, text }) => ({ isOpen, text, ...problem }));

  return {
    ...state,
    close,
    open: (text: string) => setState({ isOpen: true, text }),
    type: (text: string) => setState(({ isOpen }) => ({ isOpen, text })),

    refuse(refusal: string) {
      Haptics.warning();
      tell({ refusal });
    },

    /** Tells whether the write succeeded. */
    closeAfter: (write: Promise<unknown>): Promise<boolean> =>
      write.then(
        () => {
          setState((shown) => ({ ...shown, isOpen: shown.isOpen && shown.text !== state.text }));
          return true;
        },
        () => {
          Haptics.error();
          tell({ failure: FAILED_TO_SAVE[language] });
          return false;
        },
      ),
  };
}
