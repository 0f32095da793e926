import { dateTextOf, photoFileName, shownNameOf, validateProfileForm } from './profileRules';

const NO_DATE = 'Enter a valid past date';

it.each([
  ['', undefined],
  [' 1920-01-01 ', undefined],
  ['2026-06-17', undefined],
  ['2026-06-18', NO_DATE],
  ['1919-12-31', NO_DATE],
  ['2001-02-30', NO_DATE],
  [dateTextOf({ year: '98', month: '5', day: '1' }), NO_DATE],
  ['1998-5-15', 'Use YYYY-MM-DD format'],
])('on 17 June 2026 the birth date "%s" gives %s, beside the message for the name', (birthDate, message) => {
  const messages = validateProfileForm({ name: '  ', nickname: '', birthDate }, '2026-06-17');
  expect([messages.name?.en, messages.birthDate?.en]).toEqual(['Name is required', message]);
});

it.each([
  ['Asha', 'Account', 'Asha'],
  ['Miravel User', 'Account', 'Account'],
  ['Miravel User', undefined, 'Miravel User'],
  [undefined, undefined, ''],
])('the profile name %s with the account name %s shows as "%s"', (profileName, accountName, shown) => {
  expect(shownNameOf(profileName, accountName)).toBe(shown);
});

it.each([
  ['file:///cache/photo.png?x=1', 'profile_avatar_7.png'],
  ['file:///data/com.app/photo', 'profile_avatar_7.jpg'],
])('%s is kept as %s', (uri, name) => {
  expect(photoFileName(uri, 7)).toBe(name);
});
