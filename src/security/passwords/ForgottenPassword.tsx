import { ChevronRight } from 'lucide-react-native';
import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import type { Saving } from '../settings/SecurityCard';
import { ResetPasswordSheet } from './ResetPasswordSheet';

/** The way to a new diary password by the saved recovery question. */
export function ForgottenPassword(props: Saving & { question: string }) {
  const { pick } = useLanguage();
  const [isResetting, setResetting] = useState(false);
  return (
    <>
      <Button
        label={pick('Forgot password? Reset', 'पासवर्ड भूल गए? रीसेट करें')}
        trailingIcon={ChevronRight}
        variant="link"
        className="-my-2"
        onPress={() => setResetting(true)}
      />
      <ResetPasswordSheet {...props} visible={isResetting} onClose={() => setResetting(false)} />
    </>
  );
}
