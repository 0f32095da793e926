import type { Bilingual } from '@/base/text';
import type { Risk } from './lastBackup';

export const NOT_ERASED = {
  en: "Your records couldn't be erased from this phone. Please try again.",
  hi: 'इस फ़ोन से आपका डेटा मिटाया नहीं जा सका। कृपया फिर से कोशिश करें।',
};

export const TODOS_STAY = { en: 'The to-do list stays on this phone.', hi: 'टू-डू सूची इस फ़ोन पर बनी रहेगी।' };

export const OTHER_ACCOUNT = {
  title: { en: 'Use another account?', hi: 'दूसरा खाता इस्तेमाल करें?' },
  warning: (owner = ''): Bilingual => ({
    en: `The records on this phone belong to ${owner}. Signing in with another address erases them here. Whatever that account has not backed up is lost for good. ${TODOS_STAY.en}`,
    hi: `इस फ़ोन का डेटा ${owner} का है। दूसरे पते से लॉगिन करने पर वह यहाँ से मिट जाएगा। जिसका बैकअप उस खाते में नहीं है, वह हमेशा के लिए खो जाएगा। ${TODOS_STAY.hi}`,
  }),
  confirm: { en: 'Continue', hi: 'जारी रखें' },
};

export const IN_NO_BACKUP = {
  en: 'No backup holds your reminders, saved products, streak, game progress or the tokens and vouchers kept on this phone. They will be erased.',
  hi: 'आपके रिमाइंडर, पसंदीदा उत्पाद, स्ट्रीक, गेम की प्रगति और इस फ़ोन पर रखे टोकन व वाउचर किसी बैकअप में नहीं हैं। वे मिट जाएँगे।',
};

/** Beside the promise, which rests on the last sync: the account may have been deleted since. */
export const CHECKED_FIRST = { en: 'Your cloud backup is checked first.', hi: 'पहले आपके क्लाउड बैकअप की जाँच होगी।' };

/** They stand where the sheet would otherwise promise that her backup is safe. */
export const NO_PROMISE = {
  none: {
    en: 'You have no cloud backup yet. One is made now, before this phone is erased.',
    hi: 'अभी आपका कोई क्लाउड बैकअप नहीं है। इस फ़ोन का डेटा मिटाने से पहले बैकअप बनाया जाएगा।',
  },
  doubtful: {
    en: `Signing out erases your records on this phone. ${CHECKED_FIRST.en}`,
    hi: `लॉगआउट करने पर इस फ़ोन से आपका डेटा मिट जाएगा। ${CHECKED_FIRST.hi}`,
  },
};

export const RISKS: Record<Risk, Bilingual> = {
  'no-backup': {
    en: 'You have no cloud backup, and none could be made. Signing out erases your records for good.',
    hi: 'आपका कोई क्लाउड बैकअप नहीं है, और अभी बन भी नहीं सका। लॉगआउट करने पर आपका डेटा हमेशा के लिए मिट जाएगा।',
  },
  'latest-changes': {
    en: 'Your latest changes are not backed up. Signing out erases them.',
    hi: 'आपके नए बदलावों का बैकअप नहीं हुआ है। लॉगआउट करने पर वे मिट जाएँगे।',
  },
  offline: {
    en: "The server can't be reached, so your backup can't be checked. If it is gone, signing out erases the only copy of your records.",
    hi: 'सर्वर से संपर्क नहीं हो रहा, इसलिए आपके बैकअप की जाँच नहीं हो सकी। अगर वह नहीं रहा, तो लॉगआउट करने पर आपके डेटा की इकलौती कॉपी मिट जाएगी।',
  },
  unconfirmed: {
    en: 'The server has not confirmed your backup. Signing out may erase the only copy of your records.',
    hi: 'सर्वर ने आपके बैकअप की पुष्टि नहीं की। लॉगआउट करने पर आपके डेटा की इकलौती कॉपी मिट सकती है।',
  },
  'signed-out': {
    en: 'Your session has ended, or your account was deleted. Signing out may erase the only copy of your records. To keep them, sign in again or create a backup file first.',
    hi: 'आपका सत्र समाप्त हो गया है, या खाता हटा दिया गया है। लॉगआउट करने पर आपके डेटा की इकलौती कॉपी मिट सकती है। उसे बचाने के लिए पहले फिर से लॉगिन करें या बैकअप फ़ाइल बनाएँ।',
  },
  'restore-owed': {
    en: 'Nothing is uploaded until your backup has been restored. Signing out erases whatever only this phone holds.',
    hi: 'बैकअप रीस्टोर होने तक कुछ अपलोड नहीं होगा। लॉगआउट करने पर जो केवल इस फ़ोन पर है, वह मिट जाएगा।',
  },
  'unreadable-vault': {
    en: "Your cloud backup can't be opened. Signing out may erase the only copy of your records.",
    hi: 'आपका क्लाउड बैकअप खुल नहीं रहा है। लॉगआउट करने पर आपके डेटा की इकलौती कॉपी मिट सकती है।',
  },
  pet: {
    en: "Your companion couldn't be backed up. Signing out may erase it, or its latest progress.",
    hi: 'आपके पालतू का बैकअप नहीं हो सका। लॉगआउट करने पर वह या उसकी नई प्रगति मिट सकती है।',
  },
};
