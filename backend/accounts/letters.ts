import { CODE_LIFE_MINUTES } from '@/base/config';
import type { AppLanguage } from '@/storage/types';

const CODE_NOTE = {
  en: `It works once, within ${CODE_LIFE_MINUTES} minutes. If you did not ask for it, you can ignore this letter.`,
  hi: `यह सिर्फ़ एक बार, ${CODE_LIFE_MINUTES} मिनट के भीतर काम करता है। अगर आपने इसे नहीं मांगा था, तो इस पत्र को अनदेखा कर सकते हैं।`,
};

export const confirmationLetter = (code: string, language: AppLanguage) =>
  ({
    en: {
      subject: 'Your Miravel verification code',
      body: `Your code is ${code}. Enter it in the app to finish creating your account.\n\n${CODE_NOTE.en}`,
    },
    hi: {
      subject: 'मिरावेल के लिए आपका सत्यापन कोड',
      body: `आपका कोड ${code} है। नया खाता पूरा करने के लिए इसे ऐप में दर्ज करें।\n\n${CODE_NOTE.hi}`,
    },
  })[language];

export const resetLetter = (code: string, language: AppLanguage) =>
  ({
    en: {
      subject: 'Your Miravel password reset code',
      body: `Your code is ${code}. Enter it in the app to get back into your account.\n\n${CODE_NOTE.en}`,
    },
    hi: {
      subject: 'मिरावेल के लिए आपका पासवर्ड रीसेट कोड',
      body: `आपका कोड ${code} है। अपना खाता फिर से खोलने के लिए इसे ऐप में दर्ज करें।\n\n${CODE_NOTE.hi}`,
    },
  })[language];

export const ALREADY_REGISTERED_LETTER = {
  en: {
    subject: 'You already have a Miravel account',
    body: 'Someone asked to create an account for this address, which already has one. If it was you, sign in instead, or ask for a password reset code in the app. Nothing has changed.',
  },
  hi: {
    subject: 'मिरावेल पर आपका खाता पहले से है',
    body: 'किसी ने इस पते से नया खाता बनाना चाहा, पर इसका खाता पहले से है। अगर यह आपने किया था, तो लॉगिन करें, या ऐप में पासवर्ड रीसेट का कोड मांगें। कुछ भी नहीं बदला है।',
  },
};
