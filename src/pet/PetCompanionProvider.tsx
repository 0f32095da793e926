/*
 * Keeps the pet's view in React state and shares it, with the operations that change the pet,
 * through a context. An operation calls the pet service, and the state that comes back passes
 * through `show`, as do states announced by the service and those reloaded after a store change, a
 * return to the foreground or a new day. Reactions and celebrations are kept beside the state and
 * are cleared separately. Without a provider, consumers get a value whose operations change
 * nothing.
 */
import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { apiService } from '@/api/apiService';
import { ignoreFailure } from '@/base/failures';
import { appState } from '@/platform/appState';
import { StorageService } from '@/storage/storageService';
import { useToday } from '@/ui/lifecycle/useToday';
import { Haptics } from '@/ui/motion/haptics';
import { canClaimDailyReward, resultWithoutEffect, touchKindOf } from './actions';
import type { PetActivityId } from './activities';
import { PET_CATALOG, type PetId, type PetSpec } from './petCatalog';
import { hasTakenPlace, petCompanionService } from './petCompanionService';
import { computeLevelProgress, createInitialPetState } from './progression';
import type {
  CompanionBonusReward,
  PetActionResult,
  PetActivityPayload,
  PetLevelProgress,
  PetLevelUpEvent,
  PetReaction,
  PetState,
  PetTouchZone,
} from './types';
import type { PetCosmeticCategory } from './wardrobe';

const REACTION_MS = 2800;

/**
 * Also applied when the session is reset, so that a reaction or celebration doesn't outlast the
 * session it came from.
 */
const NO_NEWS = { lastReaction: null, celebrationEvent: null };

/**
 * `as const` keeps the values as literal names, which is what lets them index `Haptics`.
 */
const TOUCH_HAPTICS = { affectionate: 'medium', special: 'celebrate', playful: 'light', happy: 'light' } as const;

type PetView = {
  petState: PetState;
  activePetSpec: PetSpec | null;
  levelProgress: PetLevelProgress;
  isLoading: boolean;
  /** True during `syncNow` alone. */
  isSyncing: boolean;
  /**
   * As judged when the state arrived. Time passing doesn't change it; a reload has to.
   */
  canClaimDaily: boolean;
  lastReaction: PetReaction | null;
  /** Waits, also across screens, until `clearCelebration`. */
  celebrationEvent: PetLevelUpEvent | null;
};

/** They play their own haptics, and reject when the change can't be stored. */
type PetOperations = {
  clearReaction: () => void;
  clearCelebration: () => void;
  selectPet: (petId: PetId) => Promise<PetState>;
  interact: (zone: PetTouchZone, tapCount?: number, isLongPress?: boolean) => Promise<PetActionResult>;
  claimDailyReward: () => Promise<PetActionResult>;
  completeActivity: (id: PetActivityId, payload?: PetActivityPayload) => Promise<PetActionResult>;
  equipCosmetic: (category: PetCosmeticCategory, cosmeticId: string) => Promise<PetState>;
  grantBonusReward: (bonus: CompanionBonusReward) => Promise<PetActionResult>;
  syncNow: () => Promise<boolean>;
  /**
   * Never rejects. `isLoading` ends after the local load, before the server is asked.
   */
  refresh: () => Promise<void>;
};

export type PetCompanionContextValue = PetView & PetOperations;

/** Reads the clock, so it runs when a state arrives and not while rendering. */
const viewOf = (petState: PetState) => ({
  petState,
  activePetSpec: petState.selectedPet ? (PET_CATALOG[petState.selectedPet] ?? null) : null,
  levelProgress: computeLevelProgress(petState.xp),
  canClaimDaily: canClaimDailyReward(petState),
});

/**
 * A function, because `viewOf` reads the clock: a provider mounted later must not start from an
 * old reading.
 */
const blankView = (): PetView => ({
  ...viewOf(createInitialPetState()),
  isLoading: true,
  isSyncing: false,
  ...NO_NEWS,
});

/**
 * A level-up is passed on as it is. Cosmetics or milestones without one still deserve a
 * celebration, and then both levels are the present one: at level 3 the event says 3 and 3. Null
 * means there is nothing to celebrate.
 */
function celebrationOf(result: PetActionResult): PetLevelUpEvent | null {
  const { levelUpEvent, state, newlyUnlockedCosmetics, newlyReachedMilestones } = result;
  if (levelUpEvent) return levelUpEvent;
  if (newlyUnlockedCosmetics.length === 0 && newlyReachedMilestones.length === 0) return null;
  return { newLevel: state.level, previousLevel: state.level, newlyUnlockedCosmetics, newlyReachedMilestones };
}

function createController(update: (changes: Partial<PetView>) => void) {
  let shown: PetState | undefined;

  /** A change arrives twice, through the listener and as its action's result, and is drawn once. */
  function show(state: PetState): PetState {
    // Compared by reference: an equal state in a new object is drawn again, but one changed in
    // place would be missed.
    if (state !== shown) update(viewOf(state));
    shown = state;
    return state;
  }

  function present(result: PetActionResult, haptic?: 'success' | 'celebrate'): PetActionResult {
    show(result.state);
    // The state is shown even when the action had no effect, as with a second claim on the same
    // day. Haptics, reaction and celebration are for actions that took place.
    if (!hasTakenPlace(result)) return result;
    if (haptic) Haptics[haptic]();
    if (result.reaction) update({ lastReaction: result.reaction });
    const celebrationEvent = celebrationOf(result);
    if (celebrationEvent) {
      // Comes on top of the action's own haptic, so a claim that reaches a milestone plays
      // `success` and then this.
      Haptics.celebrate();
      update({ celebrationEvent });
    }
    return result;
  }

  // Passes a failed load on; the callers decide whether to swallow it.
  const reload = () => petCompanionService.loadState().then(show);

  const operations: PetOperations = {
    clearReaction: () => update({ lastReaction: null }),
    clearCelebration: () => update({ celebrationEvent: null }),
    async selectPet(petId) {
      Haptics.medium();
      return show(await petCompanionService.selectPet(petId));
    },
    async interact(zone, tapCount = 1, isLongPress = false) {
      // Played before the service is asked, so that the finger gets its answer without waiting for
      // storage. A touch that then fails has been felt all the same.
      Haptics[TOUCH_HAPTICS[touchKindOf(zone, tapCount, isLongPress)]]();
      return present(await petCompanionService.interactWithPet(zone, tapCount, isLongPress));
    },
    claimDailyReward: async () => present(await petCompanionService.claimDailyReward(), 'success'),
    completeActivity: async (id, payload) =>
      present(await petCompanionService.completeActivity(id, payload), 'success'),
    async equipCosmetic(category, cosmeticId) {
      Haptics.selection();
      return show(await petCompanionService.equipCosmetic(category, cosmeticId));
    },
    grantBonusReward: async (bonus) => present(await petCompanionService.grantBonusReward(bonus), 'celebrate'),
    async syncNow() {
      update({ isSyncing: true });
      // The flag is lowered on failure too; a rejection then goes on to the caller and leaves the
      // shown state alone.
      const { state, synced } = await petCompanionService.pullAndMerge().finally(() => update({ isSyncing: false }));
      show(state);
      return synced;
    },
    // `finally` ends the loading view even if the load failed, but hands the failure on, so the
    // merge is then skipped. The merge's own result isn't shown from here; the view relies on the
    // subscriptions for it.
    refresh: () =>
      reload()
        .finally(() => update({ isLoading: false }))
        .then(() => petCompanionService.pullAndMerge())
        .then(ignoreFailure, ignoreFailure),
  };

  /** Follows the stored pet until the function it gives is called. */
  function follow(): () => void {
    const stops = [
      petCompanionService.subscribe(show),
      // An erase or a restore changes the record behind the service's back.
      StorageService.subscribe(() => reload().catch(ignoreFailure)),
      apiService.registerSessionResetHook(() => update(NO_NEWS)),
      appState.onForeground(() =>
        reload()
          .then(() => petCompanionService.syncWithServer())
          .catch(ignoreFailure),
      ),
    ];
    // Started once the listeners are in place, so that a change announced during the load or merge
    // isn't missed.
    operations.refresh();
    return () => {
      for (const stop of stops) stop();
    };
  }

  return { operations, follow, reload };
}

/**
 * `isLoading` is false because no load would ever end it, and no gift is offered because claiming
 * it would do nothing.
 */
function inertValue(): PetCompanionContextValue {
  const view = { ...blankView(), isLoading: false, canClaimDaily: false };
  const sameState = async () => view.petState;
  const noEffect = async () => resultWithoutEffect(view.petState);
  return {
    ...view,
    clearReaction() {},
    clearCelebration() {},
    selectPet: sameState,
    interact: noEffect,
    claimDailyReward: noEffect,
    completeActivity: noEffect,
    equipCosmetic: sameState,
    grantBonusReward: noEffect,
    syncNow: async () => false,
    async refresh() {},
  };
}

export const PetCompanionContext = createContext(inertValue());

export const usePetCompanion = (): PetCompanionContextValue => useContext(PetCompanionContext);

/** Draws its children at once; the stored pet follows. */
export function PetCompanionProvider({ children }: { children?: ReactNode }) {
  const [view, setView] = useState(blankView);
  // Created once per mount through the initialiser. The operations therefore keep their identity,
  // and the effects below don't restart at each render. Changes are merged into the latest view,
  // so several updates in a row don't undo each other.
  const [{ operations, follow, reload }] = useState(() =>
    createController((changes) => setView((shown) => ({ ...shown, ...changes }))),
  );
  const { lastReaction } = view;
  const today = useToday();
  // Starts at the present day, because `follow` already does the first load.
  const loadedOn = useRef(today);

  useEffect(() => follow(), [follow]);

  useEffect(() => {
    if (loadedOn.current === today) return;
    // Noted before the reload, so that a failed one isn't repeated until the next day change or
    // another trigger.
    loadedOn.current = today;
    reload().catch(ignoreFailure);
  }, [today, reload]);

  // A new reaction reruns this effect and cancels the former timer. With a second touch at 1000
  // ms, the clearing moves from 2800 to 3800 ms.
  useEffect(() => {
    if (!lastReaction) return;
    const timer = setTimeout(operations.clearReaction, REACTION_MS);
    return () => clearTimeout(timer);
  }, [lastReaction, operations]);

  return <PetCompanionContext value={{ ...view, ...operations }}>{children}</PetCompanionContext>;
}
