import assert from 'node:assert/strict';
import { test } from 'node:test';
import { SCREEN_ROUTES, type ScreenRoute } from '@/base/routeNames';
import { activeRouteOf, navigate, START } from '@/shell/navigation';
import type { AppLanguage, AppMode, UserProfile } from '@/storage/types';
import { BROKEN_TEXT } from '../../../e2e/support/faults';
import { type ScenarioName, scenario } from '../../../e2e/support/scenarios';
import { createPhone, type Phone } from '../phone';
import { seen, textsOn } from '../screen';

/** Names, addresses and units stand in English letters in Hindi too, and so does the message of a lost connection. */
const SAME_IN_HINDI = new RegExp(
  [
    'Miravel( Care)?|Tamrel Infotech( Private Limited)?|React Native|Expo SDK|TypeScript|SQLite|NativeWind|Lucide',
    String.raw`\S+@\S+|\w+\.example\S*`,
    'PDF|CSV|PMS|PCOS|Calm XP|XP|Lv|ml',
    'Unable to connect to .* or try again',
  ].join('|'),
  'g',
);

/** What these screens show in English on purpose, such as a due date, or the widgets as they will look. */
const SAME_ON: Partial<Record<ScreenRoute, RegExp>> = {
  Settings: /^\d\d \w{3}$/,
  PregnancyMode: /^\d\d \w{3} \d{4}$/,
  Leaderboard: /^Pet Lv/,
  PartnerSharing: /^in \d+ days$/,
  WidgetCustomizer:
    /^(Cycle Ring|Digital Clock|Analog Clock|Mini Glance|Horizon Bar|4×2 Grid|Fertile|\d+ \/ \d+ days.*|Calendar|Log Period)/,
  LanguageAppearance: /^(English|Hindi)$/,
  AboutLegal: /^Dedicated to women/,
  TermsOfService: /Terms of Service$/,
};

/** Opens a screen, lets it come to rest, and gives the words on it and whatever is wrong. */
function visit(phone: Phone, route: ScreenRoute): { words: string[]; faults: string[] } {
  phone.navigate(route);
  const views = [...seen(phone.root())];
  const screen = views.find(({ props }) => props.testID === `screen-${route}`);
  const texts = screen ? textsOn([screen]) : [];
  const hints = views.map(({ props }) => props.placeholder).filter((hint) => typeof hint === 'string');
  const words = [...texts, ...hints];
  const faults = [
    ...phone.takeFaults(),
    ...(texts.length > 0 ? [] : ['is empty']),
    ...views.filter(({ props }) => /^(skeleton|spinner)$/.test(String(props.testID))).map(() => 'still loads'),
    ...words.filter((text) => BROKEN_TEXT.test(text)).map((text) => `says "${text}"`),
  ];
  return { words, faults };
}

/** Every screen of a mode, in both languages: what is the same English in Hindi was forgotten. */
export function walkRoutes(appMode: AppMode, scenarios: Record<string, ScenarioName>, profile?: Partial<UserProfile>) {
  const routes = SCREEN_ROUTES.filter((route) => activeRouteOf(navigate({ ...START, appMode }, route)) === route);

  function visitAll(data: ScenarioName, language: AppLanguage) {
    const { records, now } = scenario(data, { ...profile, appMode, language });
    const phone = createPhone({ records, now });
    phone.open();
    const stored = JSON.stringify(records);
    return routes.map((route) => ({ route, stored, ...visit(phone, route) }));
  }

  for (const [name, data] of Object.entries(scenarios)) {
    test(`${appMode} mode, ${name}`, () => {
      const english = visitAll(data, 'en');
      const hindi = visitAll(data, 'hi');
      const faults = [...english, ...hindi].flatMap(({ route, faults }) => faults.map((fault) => `${route} ${fault}`));
      const forgotten = hindi.flatMap(({ route, stored, words }, index) => {
        // Names and what her phone has sent a partner come from the records, in whatever language.
        const isOwnText = (text: string) => text.split(' • ').every((part) => !stored.includes(part));
        return words
          .filter((text) => english[index]?.words.includes(text) && isOwnText(text) && !SAME_ON[route]?.test(text))
          .filter((text) => /[A-Za-z]{3,}/.test(text.replace(SAME_IN_HINDI, '')))
          .map((text) => `${route} says "${text}" in Hindi too`);
      });
      assert.deepEqual([...faults, ...forgotten], []);
    });
  }
}
