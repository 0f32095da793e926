import { type LiveServer, startLiveServer } from '@test/liveServer';
import { meddleWithNext, newPhone } from '@test/phones';
import { GIFT_CLAIMS_STORAGE_KEY } from './giftClaims';
import { extractReferralCodeFromUrl } from './referralCode';
import type { RewardCatalogItem } from './types';

type Rewards = typeof import('./rewardService') & typeof import('./giftRewardHubService');

function loadRewards(): Rewards {
  // The companion would go on syncing after the test has ended.
  jest.spyOn(require('@/pet/petCompanionService').petCompanionService, 'grantBonusReward').mockImplementation();
  return { ...require('./rewardService'), ...require('./giftRewardHubService') };
}

async function findReward({ RewardService }: Rewards, sku: string) {
  const item = (await RewardService.getCatalog()).find((one) => one.sku === sku);
  if (!item) throw new Error(`The server offers no ${sku}.`);
  return item;
}

let server: LiveServer;
beforeAll(async () => {
  server = await startLiveServer();
});
afterAll(() => server.stop());

it('a friend joins by a link, earns tokens on two phones and spends them', async () => {
  const [asha, bina, tablet] = [
    newPhone(server, loadRewards),
    newPhone(server, loadRewards),
    newPhone(server, loadRewards),
  ];
  await asha.register();
  await tablet.signIn(await bina.register());

  const { share_url } = await asha.RewardService.getReferralSummary();
  await bina.RewardService.applyReferralCode(extractReferralCodeFromUrl(share_url) ?? '');
  expect(await asha.RewardService.getReferralHistory()).toMatchObject({ items: [{ granted_tokens: 50 }], total: 1 });

  for (const { GiftRewardHubService: hub } of [bina, tablet]) {
    const offers = hub.buildClaimableOffers(null, await hub.getHubState()).filter((offer) => offer.unlocked);
    await Promise.all([...offers.map(hub.claimGiftOffer), hub.claimRewardedAdGift()]);
    expect((await hub.getHubState()).localTokenBalance).toBe(0);
  }

  const { RewardService, GiftRewardHubService } = bina;
  const item = await findReward(bina, 'MC-REPORT-PACK');
  const { redemption } = await GiftRewardHubService.redeemRewardItem({ item, serverTokensAvailable: 66 });

  expect(await RewardService.getRedemptions()).toEqual({ items: [redemption], total: 1 });
  expect(await RewardService.getWallet(true)).toMatchObject({ available_tokens: 46, earned_this_month: 66 });
  expect((await RewardService.getTransactions()).items[0]).toMatchObject({ tokens_delta: -20, balance_after: 46 });
});

it('an order that was lost on its way is paid once, by the wallet or by the phone', async () => {
  const [friend, phone] = [newPhone(server, loadRewards), newPhone(server, loadRewards)];
  await friend.register();
  await phone.register();
  await phone.RewardService.applyReferralCode((await friend.RewardService.getReferralSummary()).referral_code);
  phone.values.set(GIFT_CLAIMS_STORAGE_KEY, JSON.stringify({ localTokenBalance: 20 }));
  const [halo, pack] = [await findReward(phone, 'MC-PET-CROWN'), await findReward(phone, 'MC-SERENE-14D')];

  const redeem = (item: RewardCatalogItem, serverTokensAvailable: number, on = phone) =>
    on.GiftRewardHubService.redeemRewardItem({ item, serverTokensAvailable });
  async function balances() {
    const { localTokenBalance } = await phone.GiftRewardHubService.getHubState();
    return [(await phone.RewardService.getWallet(true)).available_tokens, localTokenBalance];
  }

  // The order arrives, but its answer doesn't, and she opens the app anew.
  meddleWithNext('/rewards/redeem', async (send) => {
    await send();
    throw new TypeError('Network request failed');
  });
  await expect(redeem(halo, 50)).rejects.toMatchObject({ isNetworkError: true });
  await redeem(halo, 35, phone.restart());
  expect(await balances()).toEqual([35, 20]);

  // The order never arrives, and the next one leaves too little for it.
  phone.setOnline(false);
  await expect(redeem(halo, 35)).rejects.toMatchObject({ isNetworkError: true });
  phone.setOnline(true);
  await redeem(pack, 35);
  await redeem(halo, 5);
  expect(await balances()).toEqual([5, 5]);
});
