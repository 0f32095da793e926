import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newPhone } from '@test/phones';
import { extractReferralCodeFromUrl } from './referralCode';

type Rewards = typeof import('./rewardService') & typeof import('./giftRewardHubService');

function loadRewards(): Rewards {
  // The companion would go on syncing after the test has ended.
  jest.spyOn(require('@/pet/petCompanionService').petCompanionService, 'grantBonusReward').mockImplementation();
  return { ...require('./rewardService'), ...require('./giftRewardHubService') };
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
  const [item] = await RewardService.getCatalog('self_care_experience');
  if (!item) throw new Error('The server offers no voucher.');
  const order = { item, serverTokensAvailable: 63, idempotencyKey: bina.createRedemptionKey() };
  const { redemption } = await GiftRewardHubService.redeemRewardItem(order);
  await GiftRewardHubService.redeemRewardItem(order);

  expect(await RewardService.getRedemptions()).toEqual({ items: [redemption], total: 1 });
  expect(await RewardService.getWallet(true)).toMatchObject({ available_tokens: 43, earned_this_month: 63 });
  expect((await RewardService.getTransactions()).items[0]).toMatchObject({ tokens_delta: -20, balance_after: 43 });
});
