import { translate, translations } from '@/i18n/translate';

it.each([
  ['hi', 'back', 'वापस'],
  ['fr', 'back', 'Back'],
  ['en', 'alerts.unheardOf', 'unheardOf'],
  ['en', 'alerts.', 'alerts.'],
  ['hi', 'constructor', 'constructor'],
])('in "%s" the key %s reads %s', (language, key, text) => {
  expect(translate(language, key)).toBe(text);
});

it('takes English where the Hindi text is empty', () => {
  jest.replaceProperty(translations.hi, 'back', '');
  expect(translate('hi', 'back')).toBe('Back');
});

it.each([
  ['{{days}} of {days}', { days: 3 }, '3 of 3'],
  ['Hello {name}', { name: '$& $1' }, 'Hello $& $1'],
  ['Hello {{name}}', { name: '{name}!' }, 'Hello {name}!'],
  ['{a+} {aa}', { 'a+': 1 }, '1 {aa}'],
])('fills %s with %j', (text, params, filled) => {
  expect(translate('en', text, params)).toBe(filled);
});

it('has every text in both languages, in one order, the Hindi in Devanagari', () => {
  expect(Object.keys(translations.hi)).toEqual(Object.keys(translations.en));
  expect(Object.values(translations.en)).not.toContain('');

  const latinOnly = Object.entries(translations.hi).filter(([, text]) => !/\p{Script=Devanagari}/u.test(text));
  expect(latinOnly.map(([key]) => key)).toEqual(['version', 'calendar.pms']);
});
