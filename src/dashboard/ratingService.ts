/*
 * Counts quick logs and, from the third on, asks for a store rating at most once in 60 days until
 * the user agrees to rate. The count, the time of the last prompt and the final mark are kept as
 * stored texts, so they outlast a restart. Each log is counted inside one turn of the store, and
 * the alert is shown after that turn has ended.
 */
import { ANDROID_PACKAGE, APP_STORE_WEB_URL } from '@/base/config';
import { DAY_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { wholeNumberIn } from '@/base/text';
import { links, openExternal } from '@/platform/links';
import { systemAlert } from '@/platform/systemAlert';
import { LASTING_KEYS } from '@/storage/keys';
import { changeRecords, type StoreTurn, writeText } from '@/storage/records';

const COUNT_KEY = LASTING_KEYS.RATING_COUNT;
const LAST_PROMPT_KEY = LASTING_KEYS.RATING_ASKED_AT;
const COMPLETED_KEY = LASTING_KEYS.RATING_DONE;

const LOGS_BEFORE_PROMPT = 3;
const PROMPT_INTERVAL_MS = 60 * DAY_MS;

const STORE_APP_LINK = `market://details?id=${ANDROID_PACKAGE}`;
const STORE_WEB_LINK = `${APP_STORE_WEB_URL}/store/apps/details?id=${ANDROID_PACKAGE}`;

const TEXTS = {
  en: {
    title: 'Enjoying Miravel Care? 🌸',
    message:
      'A quick 5-star rating on Google Play helps more women in India discover a 100% private, offline period tracker.',
    later: 'Later',
    rate: 'Rate 5 Stars ⭐',
  },
  hi: {
    title: 'मिरावेल केयर पसंद आ रहा है? 🌸',
    message: 'आपकी एक छोटी सी 5-स्टार रेटिंग भारत में और महिलाओं को एक 100% प्राइवेट पीरियड ट्रैकर खोजने में मदद करती है।',
    later: 'बाद में',
    rate: 'रेट करें ⭐',
  },
};

/** Whether this log brings the prompt. Its time is stored first, so that the next tap brings no second one. */
async function countLog(turn: StoreTurn): Promise<boolean> {
  const [storedCount, storedPromptAt, completed] = await Promise.all(
    [COUNT_KEY, LAST_PROMPT_KEY, COMPLETED_KEY].map((key) => turn.readText(key)),
  );
  // Once the user has chosen to rate, nothing is counted or asked any more.
  if (completed === 'true') return false;

  const count = wholeNumberIn(storedCount) + 1;
  await turn.writeText(COUNT_KEY, String(count));
  const lastPromptAt = wholeNumberIn(storedPromptAt);
  // Zero means never asked. After 59 days it is still too soon, after exactly 60 it isn't.
  const isTooSoon = lastPromptAt > 0 && Date.now() - lastPromptAt < PROMPT_INTERVAL_MS;
  if (count < LOGS_BEFORE_PROMPT || isTooSoon) return false;

  await turn.writeText(LAST_PROMPT_KEY, String(Date.now()));
  return true;
}

async function rateInStore(): Promise<void> {
  // Marked before the store opens. If the mark can't be written the store opens all the same, and
  // a later prompt stays possible.
  await writeText(COMPLETED_KEY, 'true').catch(ignoreFailure);
  // A check that fails counts as no store app, which leads to the web page.
  const hasStoreApp = await links.canOpen(STORE_APP_LINK).catch(() => false);
  const isOpen = hasStoreApp && (await openExternal(STORE_APP_LINK));
  if (!isOpen) await openExternal(STORE_WEB_LINK);
}

/** Counts a quick log and, now and then, asks for a rating. Never fails. */
export function recordLogAndMaybePromptReview(language = 'en'): Promise<void> {
  const { title, message, later, rate } = language === 'hi' ? TEXTS.hi : TEXTS.en;
  return changeRecords(countLog)
    .then((isDue) => {
      if (!isDue) return;
      systemAlert.show(title, message, [
        { text: later, style: 'cancel' },
        { text: rate, onPress: rateInStore },
      ]);
    })
    .catch(ignoreFailure);
}
