import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isOwnKey, isRecord } from '@/base/guards';
import type { AppLanguage } from '@/storage/types';

/** What the app shows of our messages. A number, or the name of whom they tell, stands as "#". */
const HINDI = {
  'Our server is busy. Please try again in a moment.': 'हमारा सर्वर अभी व्यस्त है। थोड़ी देर में फिर से कोशिश करें।',
  'Something went wrong on our side. Please try again.': 'हमारी तरफ़ से कुछ गड़बड़ हो गई। फिर से कोशिश करें।',
  'Too many requests. Please try again in a minute.': 'बहुत ज़्यादा बार कोशिश हुई। एक मिनट बाद फिर से कोशिश करें।',
  'Too many requests. Please try again in # minutes.': 'बहुत ज़्यादा बार कोशिश हुई। # मिनट बाद फिर से कोशिश करें।',
  'Too many requests. Please try again in # hours.': 'बहुत ज़्यादा बार कोशिश हुई। # घंटे बाद फिर से कोशिश करें।',

  'This network has asked for too many codes. Please use another one, such as mobile data, or try again in an hour.':
    'इस नेटवर्क से बहुत ज़्यादा कोड मांगे गए हैं। कृपया मोबाइल डेटा जैसा कोई दूसरा नेटवर्क इस्तेमाल करें, या एक घंटे बाद फिर से कोशिश करें।',

  'Please enter your name.': 'कृपया अपना नाम दर्ज करें।',
  'Please enter a valid email address.': 'कृपया सही ईमेल पता दर्ज करें।',
  'Password must be at least # characters.': 'पासवर्ड में कम से कम # अक्षर होने चाहिए।',
  'The two passwords differ.': 'दोनों पासवर्ड अलग हैं।',
  'The email, password or code is incorrect.': 'ईमेल, पासवर्ड या कोड गलत है।',
  'This code is incorrect or has expired.': 'यह कोड गलत है या इसका समय बीत चुका है।',
  'Check your email for the #-digit code.': 'अपने ईमेल में # अंकों का कोड देखें।',
  'If this email has an account, a #-digit code is on its way.':
    'अगर इस ईमेल का खाता है, तो उस पर # अंकों का कोड भेजा जा रहा है।',
  'If a code was asked for, a new one is on its way.': 'अगर कोड मांगा गया था, तो नया कोड भेजा जा रहा है।',
  'Please sign in to continue.': 'आगे बढ़ने के लिए साइन इन करें।',

  'No cloud backup found on your account.': 'आपके खाते में कोई क्लाउड बैकअप नहीं मिला।',
  'Your cloud backup has changed since this phone last synced.': 'इस फ़ोन के पिछले सिंक के बाद आपका क्लाउड बैकअप बदल गया है।',
  'Your backup is larger than the # MB an account can hold.': 'आपका बैकअप खाते की # MB की सीमा से बड़ा है।',

  'There is no such partner link.': 'यह पार्टनर कनेक्शन अब नहीं है।',
  'You cannot invite your own email address.': 'अपने ही ईमेल पर निमंत्रण नहीं भेजा जा सकता।',
  'This partner is already connected with you.': 'यह पार्टनर पहले से आपसे जुड़े हैं।',
  'No such invitation is open for your email address. Please check the code.':
    'आपके ईमेल के लिए ऐसा कोई निमंत्रण नहीं मिला। कृपया कोड जाँचें।',
  'Your partner knows of a change of mode that this phone has missed.':
    'आपने दूसरे फ़ोन पर मोड बदला है; यह आपके पार्टनर को पता है, पर इस फ़ोन को नहीं।',
  'A summary goes only to a partner who has accepted your invitation.':
    'सारांश सिर्फ़ उसी पार्टनर को जाता है जिसने आपका निमंत्रण स्वीकार किया है।',

  'Partner invitation': 'पार्टनर का निमंत्रण',
  'Partner connected': 'पार्टनर जुड़ गए',
  '# has invited you to connect.': '# ने आपको जुड़ने का निमंत्रण भेजा है।',
  '# has accepted your invitation.': '# ने आपका निमंत्रण स्वीकार कर लिया है।',
  'Open Partner Sharing': 'पार्टनर केयर खोलें',

  'This referral code is not valid.': 'यह रेफरल कोड सही नहीं है।',
  'You cannot use your own referral code.': 'अपना ही रेफरल कोड इस्तेमाल नहीं किया जा सकता।',
  'You have already used a referral code.': 'आपके खाते पर एक रेफरल कोड पहले ही इस्तेमाल हो चुका है।',
  'A referral code has already been used on this phone.': 'इस फ़ोन पर एक रेफरल कोड पहले ही इस्तेमाल हो चुका है।',
  'This code belongs to a friend whom you invited.': 'यह कोड उसी का है जिसे आपने आमंत्रित किया था।',
  'This gift is not on offer.': 'यह गिफ्ट अभी उपलब्ध नहीं है।',
  "You have reached this month's limit of Gift Tokens.": 'इस महीने के गिफ्ट टोकन की सीमा पूरी हो गई है।',
  'You need # Gift Tokens to redeem this reward.': 'इस रिवॉर्ड के लिए # गिफ्ट टोकन चाहिए।',
  'This reward is no longer available.': 'यह रिवॉर्ड अब उपलब्ध नहीं है।',
  'This reward is out of stock.': 'यह रिवॉर्ड अभी स्टॉक में नहीं है।',
  'You have reached the limit for this reward.': 'इस रिवॉर्ड की सीमा पूरी हो गई है।',
  'This reward has already been delivered.': 'यह रिवॉर्ड पहले ही मिल चुका है।',
  'This wallet is temporarily restricted pending review.': 'जाँच पूरी होने तक इस वॉलेट पर रोक है।',
};

const VARYING = /^.+(?= has (?:invited|accepted) your? )|\d+/;

export function inHindi(message: string): string {
  // A fixed message may go on like one that begins with a name.
  const sentence = isOwnKey(HINDI, message) ? message : message.replace(VARYING, '#');
  return isOwnKey(HINDI, sentence) ? HINDI[sentence].replace('#', () => message.match(VARYING)?.[0] ?? '') : message;
}

export const asksForHindi = ({ headers }: FastifyRequest) => headers['accept-language']?.startsWith('hi') ?? false;

export const languageFor = (request: FastifyRequest): AppLanguage => (asksForHindi(request) ? 'hi' : 'en');

/** The app names its language with each request, and shows our messages as they are. */
export function answerInHerLanguage(api: FastifyInstance) {
  api.addHook('preSerialization', async (request, _reply, body) =>
    asksForHindi(request) && isRecord(body) && typeof body.message === 'string'
      ? { ...body, message: inHindi(body.message) }
      : body,
  );
}
