import { GameService } from '@/games/gameService';
import { petCompanionService } from '@/pet/petCompanionService';
import type { CompanionBonusReward } from '@/pet/types';
import type { GiftOffer } from './giftOffers';
import type { RewardCatalogItem } from './types';

/** What the games and the companion get when tokens are earned or spent. */
export type SideBonus = CompanionBonusReward & { gameXp?: number };

export const offerBonus = (offer: GiftOffer, tokens: number): SideBonus => ({
  gameXp: offer.xpBonus,
  xpDelta: offer.xpBonus,
  affectionDelta: offer.affectionBonus,
  happinessDelta: 15,
  energyDelta: 10,
  messageEn: `${offer.titleEn} claimed (+${tokens} Tokens)!`,
  messageHi: `${offer.titleHi} प्राप्त हुआ (+${tokens} टोकन)!`,
});

export const adBonus = (tokens: number): SideBonus => ({
  gameXp: 30,
  xpDelta: 30,
  affectionDelta: 15,
  happinessDelta: 12,
  energyDelta: 10,
  messageEn: tokens > 0 ? `Bonus Reward! +${tokens} Gift Tokens & +30 XP!` : 'Companion cheered up (+30 XP)!',
  messageHi: tokens > 0 ? `बोनस इनाम! +${tokens} गिफ्ट टोकन और +30 XP मिले!` : 'आपका पालतू खुश हुआ (+30 XP)!',
});

export const serverRedemptionBonus = ({ title }: RewardCatalogItem): SideBonus => ({
  xpDelta: 60,
  affectionDelta: 25,
  happinessDelta: 20,
  energyDelta: 15,
  messageEn: `Unlocked ${title}!`,
  messageHi: `${title} अनलॉक हो गया!`,
});

export const localRedemptionBonus = ({ title }: RewardCatalogItem): SideBonus => ({
  gameXp: 80,
  xpDelta: 100,
  affectionDelta: 40,
  happinessDelta: 25,
  energyDelta: 20,
  messageEn: `Redeemed ${title}!`,
  messageHi: `${title} सफलतापूर्वक रिडीम हुआ!`,
});

/** Never rejects: the claim or redemption stands without its bonus. */
export async function grantSideBonus({ gameXp, ...companionBonus }: SideBonus): Promise<void> {
  await Promise.allSettled([
    gameXp && GameService.grantBonusXP(gameXp),
    petCompanionService.grantBonusReward(companionBonus),
  ]);
}
