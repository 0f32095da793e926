import { fakeServer } from '@test/fakeServer';
import { apiService } from '@/api/apiService';
import { StorageService } from '@/storage/storageService';
import { REWARD_CATALOG_FALLBACK, rewardTextInHindi } from './rewardCatalog';
import { RewardService } from './rewardService';

beforeEach(() => apiService.setToken('asha'));

it.each([
  ['GET /referrals/summary', () => RewardService.getReferralSummary(), 'Unable to load referral summary.'],
  ['GET /tokens/wallet', () => RewardService.getWallet(), 'Unable to load gift token wallet.'],
  ['POST /referrals/apply-code', () => RewardService.applyReferralCode('ABCD'), 'Could not apply referral code.'],
  ['POST /rewards/claim-gift', () => RewardService.claimGift('welcome_gift'), 'Could not claim gift.'],
  ['POST /rewards/redeem', () => RewardService.redeemReward(1), 'Redemption failed.'],
])('%s fails without a payload', async (route, call, message) => {
  fakeServer({ [route]: { body: { success: true } } });
  await expect(call()).rejects.toThrow(message);
});

it('reads lists without a payload as empty', async () => {
  fakeServer({ 'GET /referrals/history?page=1': {}, 'GET /tokens/expiring': {}, 'GET /rewards/catalog': {} });
  expect(await RewardService.getReferralHistory()).toEqual({ items: [], total: 0 });
  expect(await RewardService.getExpiringLots()).toEqual([]);
  expect(await RewardService.getCatalog()).toEqual([]);
});

it('serves the wallet from the cache unless told otherwise', async () => {
  let tokens = 0;
  fakeServer({ 'GET /tokens/wallet': () => ({ body: { data: { available_tokens: ++tokens } } }) });
  const seen = [await RewardService.getWallet(), await RewardService.getWallet(), await RewardService.getWallet(true)];
  expect(seen.map((wallet) => wallet.available_tokens)).toEqual([1, 1, 2]);
});

it('mends catalogue items and drops those without an id or a price', async () => {
  const data = [{ id: '7', token_cost: '15' }, { id: 8, token_cost: 5, stock_remaining: 0 }, { id: 9 }, null];
  fakeServer({ 'GET /rewards/catalog?category=a%26b': { body: { data } } });
  expect(await RewardService.getCatalog('a&b')).toMatchObject([
    { id: 7, token_cost: 15, description: '', stock_remaining: null, max_per_user: null },
    { id: 8, stock_remaining: 0 },
  ]);
});

it('has Hindi words for every built-in reward', () => {
  const texts = REWARD_CATALOG_FALLBACK.flatMap(({ title, description }) => [title, description]);
  expect(texts.filter((text) => rewardTextInHindi(text) === text)).toEqual([]);
});

it('keeps the pending code until one is accepted', async () => {
  const server = fakeServer({ 'POST /referrals/apply-code': { body: { success: false, message: 'No.', data: {} } } });
  await RewardService.savePendingReferralCode('ABC12');
  await expect(RewardService.applyReferralCode(' abc12 ')).rejects.toThrow('No.');
  expect(await RewardService.getPendingReferralCode()).toBe('ABC12');
  expect(server.requests[0]?.body).toEqual({ code: 'ABC12', device_uuid: await StorageService.getDeviceId() });

  server.routes['POST /referrals/apply-code'] = { body: { data: {} } };
  await RewardService.applyReferralCode('abc12');
  expect(await RewardService.getPendingReferralCode()).toBeNull();
});

it('cancels by an encoded id and needs only a success', async () => {
  fakeServer({
    'POST /rewards/redemptions/a%2Fb/cancel': { body: { success: true } },
    'POST /rewards/redemptions/2/cancel': { body: { success: false } },
  });
  await RewardService.cancelRedemption('a/b');
  await expect(RewardService.cancelRedemption(2)).rejects.toThrow('Unable to cancel redemption.');
});
