import { useState } from 'react';
import { WEB_URL } from '@/base/config';
import { useLanguage } from '@/i18n/LanguageProvider';
import { clipboard } from '@/platform/clipboard';
import { share } from '@/platform/share';
import { useTimer } from '@/ui/lifecycle/clock';
import type { Toast } from '@/ui/overlays/useToast';
import { INVITATION_TITLE } from '../contactInviteService';
import type { ReferralSummary } from '../types';

const COPIED_MS = 2000;

/** Her code and link, and the ways to pass them on. Without a code they do nothing. */
export function useInvitation(summary: ReferralSummary | undefined, toast: Toast) {
  const { t, pick, language } = useLanguage();
  const [copies, setCopies] = useState(0);
  useTimer(() => setCopies(0), copies > 0 ? COPIED_MS : null, { key: copies });

  const code = summary?.referral_code ?? '';
  const link = summary?.share_url || `${WEB_URL}/refer/${code}`;

  async function handleCopyCode() {
    if (!code) return;
    if (!(await clipboard.copy(code))) return toast.info(t('errors.codeNotCopied', { code }));
    setCopies((count) => count + 1);
    toast.success(pick('Referral code copied!', 'रेफरल कोड कॉपी हो गया!'));
  }

  async function handleShare() {
    if (!code) return;
    const message = pick(
      `Join me on ZididevOved — a calm, private wellness & cycle companion. Use my referral code ${code}: ${link}`,
      `मिरावेल केयर (ZididevOved) पर शांत, निजी स्वास्थ्य व चक्र ट्रैकिंग के लिए जुड़ें। मेरा रेफरल कोड ${code} उपयोग करें: ${link}`,
    );
    await share.text(message, INVITATION_TITLE[language]).catch(handleCopyCode);
  }

  return { code, link, isCopied: copies > 0, handleCopyCode, handleShare };
}

export type Invitation = ReturnType<typeof useInvitation>;
