import { extractReferralCodeFromUrl, getPendingReferralCode, savePendingReferralCode } from './referralCode';

it.each([
  ['ZIDIDEVOVED://refer/abc12', 'ABC12'],
  [`https://miravel.example/refer/${'a'.repeat(30)}`, 'A'.repeat(24)],
  ['http://localhost:3000/?x=1&Code=Xy12Z', 'XY12Z'],
  ['https://miravel.example/refer/path1?ref=query1', 'PATH1'],
  ['https://miravel.example/app/refer/abc12', null],
  ['https://miravel.example/?ref=abc', null],
  ['https://miravel.example/?zipcode=400001', null],
  [null, null],
])('the referral code of %s is %s', (link, code) => {
  expect(extractReferralCodeFromUrl(link)).toBe(code);
});

it('keeps a cleaned code, which one that is too short does not replace', async () => {
  await savePendingReferralCode('ab-12 cd');
  await savePendingReferralCode('a-b-c');
  await savePendingReferralCode('abß');
  expect(await getPendingReferralCode()).toBe('AB12CD');
});
