import { useRef } from 'react';
import { useLoad } from '@/api/useLoad';
import { ignoreFailure } from '@/base/failures';
import { StreakService } from '@/games/streakService';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';
import { adGiftsLeft, isLocalRedemption } from '../giftClaims';
import { AD_GIFT, type GiftOffer } from '../giftOffers';
import { GiftRewardHubService } from '../giftRewardHubService';
import { isSignedIn, RewardService } from '../rewardService';
import type { RewardCatalogItem, RewardRedemption } from '../types';
import { useLateCredit } from '../useLateCredit';
import { ALL_CATEGORIES, latestRedemptions, rewardsIn } from './shelves';

async function loadServerTokens(bypassCache: boolean): Promise<number> {
  return (await isSignedIn()) ? (await RewardService.getWallet(bypassCache)).available_tokens || 0 : 0;
}

async function loadOrders() {
  return (await isSignedIn()) ? (await RewardService.getRedemptions()).items : [];
}

async function loadShelf(category: string) {
  const items = (await isSignedIn()) ? await RewardService.getCatalog(category).catch(ignoreFailure) : undefined;
  return { category, items: items ?? [] };
}

/** What she has and can get. Each source shows as it arrives, so that no gift waits for the server. */
export function useRewards(category: string) {
  const day = useToday();
  const hub = useStoreLoad(GiftRewardHubService.getHubState);
  const streak = useLoad(StreakService.getStreakState, day);
  const wallet = useLoad(loadServerTokens, category);
  const orders = useLoad(loadOrders, category);
  const shelf = useLoad(() => loadShelf(category), category);
  const knownOrders = useRef<RewardRedemption['id'][]>(null);

  const localTokens = hub.value?.localTokenBalance ?? 0;
  useLateCredit(localTokens, wallet.reload);

  const serverTokens = wallet.value ?? 0;
  const coversCategory = shelf.value?.category === category || shelf.value?.category === ALL_CATEGORIES;

  const reload = () => Promise.all([hub, streak, wallet, orders, shelf].map((source) => source.reload()));

  /** Ends as soon as the new total shows; the server's own figures follow. */
  async function showChange(serverDelta: number) {
    wallet.anticipate((tokens) => Math.max(0, tokens + serverDelta));
    for (const source of [streak, wallet, orders, shelf]) void source.reload();
    await hub.reload();
  }

  async function shown<Grant extends { tokensGranted: number; syncedToServer: boolean }>(grant: Grant) {
    await showChange(grant.syncedToServer ? grant.tokensGranted : 0);
    return grant;
  }

  async function redeem(item: RewardCatalogItem) {
    // Not as it stands now: with an order of this visit, whose answer was lost, she may be trying the same again.
    knownOrders.current ??= (orders.value ?? []).map(({ id }) => id);
    const order = { item, serverTokensAvailable: serverTokens, knownOrders: knownOrders.current };
    const { redemption } = await GiftRewardHubService.redeemRewardItem(order).catch((failure) => {
      // The order may have arrived although its answer didn't.
      void reload();
      throw failure;
    });
    // The wallet may know of this order already, from the load after a lost answer.
    const isUncounted = !isLocalRedemption(redemption) && !orders.value?.some(({ id }) => id === redemption.id);
    await showChange(isUncounted ? -redemption.total_tokens : 0);
    return redemption;
  }

  return {
    total: serverTokens + localTokens,
    isWalletLoading: wallet.isLoading,
    hasWalletFailed: wallet.failure !== undefined,
    streakDays: streak.value?.currentStreak || 1,
    offers:
      hub.value && !streak.isLoading
        ? GiftRewardHubService.buildClaimableOffers(streak.value ?? null, hub.value, day)
        : undefined,
    adGiftsLeft: hub.value ? adGiftsLeft(hub.value, day) : AD_GIFT.perDay,
    items: shelf.value && coversCategory ? rewardsIn(category, shelf.value.items) : undefined,
    redeemed: latestRedemptions(hub.value?.localRedemptions ?? [], orders.value ?? []),
    reload,
    claim: (offer: GiftOffer) => GiftRewardHubService.claimGiftOffer(offer).then(shown),
    claimAdGift: () => GiftRewardHubService.claimRewardedAdGift().then(shown),
    redeem,
  };
}

export type Rewards = ReturnType<typeof useRewards>;
