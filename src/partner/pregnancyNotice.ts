import { answerWithin } from '@/api/answerWithin';
import { apiService } from '@/api/apiService';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, PartnerConnection } from '@/storage/types';
import { askInGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import { refreshLinks } from './links';
import { currentSyncSession } from './syncSession';

const LONGEST_WAIT_MS = 2000;

const TITLE = { en: 'Your partner will see this', hi: 'आपके साथी को यह दिखेगा' };
const SEEN = {
  en: 'Anyone you have linked or invited will see that you are pregnant, with your week and due date.',
  hi: 'आपने जिन्हें जोड़ा है या आमंत्रित किया है, उन्हें आपकी गर्भावस्था, उसका सप्ताह और प्रसव तिथि दिखेगी।',
};
const NOTICES = {
  linked: {
    title: TITLE,
    message: {
      en: `${SEEN.en} To keep it to yourself for now, cancel and first end the link in Partner care.`,
      hi: `${SEEN.hi} अभी इसे अपने तक रखना हो, तो रद्द करें और पहले पार्टनर केयर में कनेक्शन हटाएँ।`,
    },
  },
  /** She is in the mode already, and her no keeps it from them. */
  private: {
    title: TITLE,
    message: {
      en: `${SEEN.en} To keep it to yourself for now, cancel.`,
      hi: `${SEEN.hi} अभी इसे अपने तक रखना हो, तो रद्द करें।`,
    },
  },
  /** He has been told of a pregnancy, or of its end, that this phone has missed. */
  missed: {
    title: { en: 'Show your partner this cycle?', hi: 'साथी को यही चक्र दिखाएँ?' },
    message: {
      en: 'Another phone has told them of a pregnancy, or of its end, and this one has missed that. Continue only if what you see here is right: it will then hold on your other phones too.',
      hi: 'आपके दूसरे फ़ोन से उन्हें गर्भावस्था, या उसके समाप्त होने का पता चला है, और इस फ़ोन पर वह नहीं आया। तभी जारी रखें जब यहाँ दिख रही जानकारी सही हो: फिर आपके दूसरे फ़ोन पर भी यही मानी जाएगी।',
    },
  },
  unknown: {
    title: { en: 'A partner would see this', hi: 'जुड़े हुए साथी को यह दिखेगा' },
    message: {
      en: "Your partner links can't be checked right now. If you have linked or invited anyone, they will see that you are pregnant, with your week and due date.",
      hi: 'अभी आपके पार्टनर कनेक्शन जाँचे नहीं जा सके। अगर आपने किसी को जोड़ा है या आमंत्रित किया है, तो उन्हें आपकी गर्भावस्था, उसका सप्ताह और प्रसव तिथि दिखेगी।',
    },
  },
};
const CONTINUE = { en: 'Continue', hi: 'जारी रखें' };

const isAnyOpen = (links: PartnerConnection[] | undefined) =>
  Array.isArray(links) && links.some(({ status }) => status === 'accepted' || status === 'pending');

/** A stored list without a link proves nothing: she may have invited him from another phone. */
async function lookForPartner(): Promise<'linked' | 'unknown' | 'none'> {
  if (isAnyOpen((await StorageService.getPartnerCache())?.outgoing)) return 'linked';
  // Records that outlived their session go to her partner at the next sign-in.
  if (!(await apiService.getToken())) return (await StorageService.getAccountOwnerEmail()) ? 'unknown' : 'none';
  const { outgoing } = await answerWithin(LONGEST_WAIT_MS, refreshLinks(currentSyncSession(), true));
  return isAnyOpen(outgoing) ? 'linked' : 'none';
}

/** Whether anybody may see what she shares. Nobody knows that without the server. */
export const findPartner = () => lookForPartner().catch(() => 'unknown' as const);

function ask(notice: keyof typeof NOTICES, language: AppLanguage): Promise<boolean> {
  const { title, message } = NOTICES[notice];
  return askInGlobalPopup({ title: title[language], message: message[language], confirmText: CONTINUE[language] });
}

/** No switch hides a pregnancy, so every way into that mode asks here first. True at once when nobody would see it. */
export async function agreesToSharePregnancy(language: AppLanguage): Promise<boolean> {
  const found = await findPartner();
  return found === 'none' || ask(found, language);
}

/** Asks whether the pregnancy that she is in may be seen from now on. */
export async function revealsPregnancy(language: AppLanguage): Promise<boolean> {
  const isAgreed = await ask('private', language);
  if (isAgreed) await StorageService.setPregnancyPrivate(false);
  return isAgreed;
}

/** Asks whether the cycle on this phone is to overrule what he knows from another. */
export const overrulesOtherPhone = (language: AppLanguage): Promise<boolean> => ask('missed', language);
