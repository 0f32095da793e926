/*
 * Lays out the companion's page: stage, daily gift, stat bars, activities, wardrobe and rewards,
 * with two modals above it. The pet and its operations come from the context; what the screen
 * itself keeps is which activity is open and when a pat last failed. Touches and claims go to the
 * context, whose new state redraws the stage first and the lower sections afterwards. A
 * celebration earned in an activity is held back until the activity's modal has gone.
 */
import { useDeferredValue, useRef, useState } from 'react';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { isAdMobNativeAvailable } from '@/ads/adNetwork';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { BelowTheFold } from '@/ui/lifecycle/BelowTheFold';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import type { PetActivityId } from './activities';
import { PetActivityModal } from './activity/PetActivityModal';
import { Activities } from './companion/Activities';
import { PetCelebrationModal } from './companion/PetCelebrationModal';
import { PetCustomizationPanel } from './companion/PetCustomizationPanel';
import { PetStatBars } from './companion/PetStatBars';
import { AdTreat, ChooseCard, DailyGift, Identity, RewardsLink, StatusChips } from './companion/sections';
import { usePetCompanion } from './PetCompanionProvider';
import { PET_CATALOG } from './petCatalog';
import { PetInteractiveStage } from './stage/PetInteractiveStage';
import { StageSkeleton } from './stage/StageSkeleton';
import { usePetWords } from './usePetWords';

/** Failed pats that follow each other more closely than this are one run, and get one toast. */
const PAT_RUN_PAUSE_MS = 3000;

export function PetCompanionScreen({ onBack, onNavigate }: Pick<ScreenNavigationProps, 'onBack' | 'onNavigate'>) {
  const { pick, t } = useLanguage();
  const toast = useToast();
  const isCalm = useReducedMotion();
  const { petState, activePetSpec, levelProgress, isLoading, isSyncing, canClaimDaily, ...companion } =
    usePetCompanion();
  const { lastReaction, celebrationEvent, clearCelebration, interact, claimDailyReward } = companion;
  const { completeActivity, equipCosmetic, grantBonusReward, syncNow } = companion;
  // Her answer to a pat is drawn first; the figures below the stage follow between its frames.
  const laterState = useDeferredValue(petState);
  // Deferred along with the state, since the stat bars draw both.
  const laterProgress = useDeferredValue(levelProgress);
  // With no pet chosen, Ziru stands in on the stage, while the card above it still invites a
  // choice. Test `petState.selectedPet`, not `pet`, to learn whether one was chosen.
  const pet = activePetSpec ?? PET_CATALOG.ziru;
  const color = pet.palette.primary;
  const { name } = usePetWords(pet);
  const [activityId, setActivityId] = useState<PetActivityId | null>(null);
  // Outlasts `activityId`: closing clears the id at once, but this stays true until the modal
  // reports that it has gone. Deriving it from the id would let the celebration open over a modal
  // that is still leaving.
  const [isActivityInSight, setActivityInSight] = useState(false);
  const page = useRef<ScrollViewHandle>(null);
  // A ref, since noting a failure needn't redraw the page. Zero lies so far back that the first
  // failure is reported.
  const patFailedAt = useRef(0);

  const { error: showError, info: showInfo } = toast;
  const reportFailure = () => showError(t('errors.notSaved'));
  // Completed activities and ad treats are started further down the page, so this brings the pet
  // back into view. With reduced motion it jumps instead of gliding.
  const showStage = () => page.current?.scrollTo({ y: 0, animated: !isCalm });
  const openSelection = () => onNavigate('PetSelection');

  function reportFailedPat() {
    // Measured from the latest failure, not from the last toast. Failures at 0, 2 and 4 seconds
    // give one toast, at 0; the next one is reported only if it comes after 7 seconds.
    if (Date.now() - patFailedAt.current > PAT_RUN_PAUSE_MS) reportFailure();
    // Must follow the comparison and run for silent failures too, or a long run of pats would
    // bring up a toast again and again.
    patFailedAt.current = Date.now();
  }

  async function sync() {
    // A rejection and an answer of `false` mean the same to the user: the pet is on this phone
    // alone. Success brings no toast.
    const isSynced = await syncNow().catch(() => false);
    if (!isSynced)
      showInfo(pick('Your companion is saved on this phone only.', 'आपका पालतू सिर्फ़ इसी फ़ोन पर सहेजा गया है।'));
  }

  function openActivity(id: PetActivityId) {
    setActivityId(id);
    // Set here but not when the user switches activities inside the modal, because it is already
    // true by then.
    setActivityInSight(true);
  }

  // Stands below the hooks, which React needs called in the same order at each render. The title
  // is general because the stored pet, and so its name, isn't known yet.
  if (isLoading) {
    return (
      <Page title={pick('Pet Companion', 'पालतू')} onBack={onBack}>
        <StageSkeleton />
      </Page>
    );
  }
  // The stage, mood, chips and gift read the current state; the stat bars, activities and wardrobe
  // read the deferred one. Failed claims and outfit changes end in a toast here. `onComplete` and
  // `onEarned` instead hand their promise to the modal and the ad card, so a failure reaches those
  // and the page doesn't scroll.
  return (
    <>
      <Page title={`${name} · Lv.${levelProgress.level}`} onBack={onBack} toast={toast} scrollRef={page}>
        <ChooseCard isChosen={Boolean(petState.selectedPet)} onPress={openSelection} />
        <Animated3DEntrance delay={30}>
          <StatusChips
            isSyncing={isSyncing}
            isSynced={petState.syncStatus === 'synced'}
            color={color}
            onSync={sync}
            onSwitch={openSelection}
          />
        </Animated3DEntrance>
        <Animated3DEntrance delay={60}>
          <PetInteractiveStage
            petSpec={pet}
            emotionalState={petState.emotionalState}
            equippedCosmetics={petState.equippedCosmetics}
            lastReaction={lastReaction}
            onTouchInteract={(zone, tapCount, isLongPress) =>
              interact(zone, tapCount, isLongPress).catch(reportFailedPat)
            }
          />
        </Animated3DEntrance>
        <Animated3DEntrance delay={90}>
          <Identity pet={pet} mood={petState.emotionalState} />
        </Animated3DEntrance>
        <Animated3DEntrance delay={120}>
          <DailyGift isOpen={canClaimDaily} onClaim={() => claimDailyReward().catch(reportFailure)} />
        </Animated3DEntrance>
        <Animated3DEntrance delay={150}>
          <PetStatBars petState={laterState} levelProgress={laterProgress} accentColor={color} />
        </Animated3DEntrance>
        <BelowTheFold>
          <Animated3DEntrance delay={180}>
            {/* New tiles after a completion: a browser would return the focus to the old one, and scroll back to it. */}
            <Activities
              key={laterState.interactionStats.activitiesCompleted}
              petState={laterState}
              onOpen={openActivity}
            />
          </Animated3DEntrance>
          <Animated3DEntrance delay={210}>
            <PetCustomizationPanel
              unlockedCosmetics={laterState.unlockedCosmetics}
              equippedCosmetics={laterState.equippedCosmetics}
              accentColor={color}
              onEquip={(category, id) => equipCosmetic(category, id).catch(reportFailure)}
            />
          </Animated3DEntrance>
          {isAdMobNativeAvailable() && (
            <Animated3DEntrance delay={240}>
              <AdTreat onEarned={(treat) => grantBonusReward(treat).then(showStage)} onStatusMessage={toast.show} />
            </Animated3DEntrance>
          )}
          <Animated3DEntrance delay={260}>
            <RewardsLink onPress={() => onNavigate('RewardsCatalogue')} />
          </Animated3DEntrance>
          <AdMobBannerCard compact />
        </BelowTheFold>
      </Page>
      <PetActivityModal
        visible={activityId !== null}
        activityId={activityId}
        petSpec={pet}
        petState={petState}
        onClose={() => setActivityId(null)}
        onGone={() => setActivityInSight(false)}
        onSwitchActivity={setActivityId}
        onComplete={(id, payload) => completeActivity(id, payload).then(showStage)}
      />
      <PetCelebrationModal
        event={isActivityInSight ? null : celebrationEvent}
        petName={name}
        accentColor={color}
        onClose={clearCelebration}
      />
    </>
  );
}
