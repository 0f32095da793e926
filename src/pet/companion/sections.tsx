import { ArrowLeftRight, Check, Cloud, CloudOff, Gift, RefreshCw, Sparkles } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { RewardedAdCard, type RewardedAdCardProps } from '@/ads/RewardedAdCard';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { RowLabel } from '@/ui/display/RowLabel';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useLegible } from '@/ui/look/legible';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { DAILY_REWARD_AFFECTION, DAILY_REWARD_XP } from '../actions';
import { EMOTIONAL_STATE_META, type PetEmotionalState, type PetSpec } from '../petCatalog';
import { SectionHead } from '../pieces';
import type { CompanionBonusReward } from '../types';
import { usePetWords } from '../usePetWords';

/** A first pat chooses for her. The card stays until she leaves, since the pet would jump from under her finger. */
export function ChooseCard({ isChosen, onPress }: { isChosen: boolean; onPress: () => void }) {
  const { pick } = useLanguage();
  const { soft } = useTone();
  const [isOffered] = useState(!isChosen);
  if (!isOffered) return null;
  return (
    <Animated3DEntrance>
      <View className="gap-3 rounded-3xl p-3.5" style={{ backgroundColor: soft }}>
        <SectionHead
          title={pick('Choose Your Companion', 'अपना पालतू चुनें')}
          caption={pick(
            'Pick Ziru, Mimi, or Rosie to save your personal progress and customize them.',
            'अपनी प्रगति सहेजने और उन्हें सजाने के लिए ज़ीरू, मीमी या रोसी को चुनें।',
          )}
        />
        <Button label={pick('Select Companion', 'पालतू चुनें')} icon={Sparkles} onPress={onPress} />
      </View>
    </Animated3DEntrance>
  );
}

const SYNC_STATES = {
  syncing: { Drawing: RefreshCw, tone: 'accent', en: 'Syncing...', hi: 'सिंक हो रहा है...' },
  synced: { Drawing: Cloud, tone: 'success', en: 'Saved & Synced', hi: 'सहेजा और सिंक' },
  offline: { Drawing: CloudOff, tone: 'warning', en: 'Saved Offline', hi: 'ऑफ़लाइन सहेजा' },
};

type StatusChipsProps = {
  isSyncing: boolean;
  isSynced: boolean;
  color: string;
  onSync: () => void;
  onSwitch: () => void;
};

export function StatusChips({ isSyncing, isSynced, color, onSync, onSwitch }: StatusChipsProps) {
  const { pick } = useLanguage();
  const { Drawing, tone, en, hi } = isSyncing ? SYNC_STATES.syncing : SYNC_STATES[isSynced ? 'synced' : 'offline'];
  const { strong } = useTone(tone);
  return (
    <View className="flex-row flex-wrap justify-between gap-2">
      <Chip
        size="sm"
        label={pick(en, hi)}
        icon={<Drawing size={14} color={strong} />}
        disabled={isSyncing}
        className="opacity-100"
        onPress={onSync}
      />
      <Chip
        size="sm"
        label={pick('Switch Pet', 'पालतू बदलें')}
        icon={<ArrowLeftRight size={14} color={color} />}
        onPress={onSwitch}
      />
    </View>
  );
}

export function Identity({ pet, mood }: { pet: PetSpec; mood: PetEmotionalState }) {
  const { pick } = useLanguage();
  const legible = useLegible();
  const { fullName, personality } = usePetWords(pet);
  const { labelEn, labelHi } = EMOTIONAL_STATE_META[mood];
  return (
    <SectionHead title={fullName} caption={personality}>
      <Badge label={pick(labelEn, labelHi)} tone={legible(pet.palette.primary)} />
    </SectionHead>
  );
}

/** `onClaim` reports its own failure. */
export function DailyGift({ isOpen, onClaim }: { isOpen: boolean; onClaim: () => Promise<unknown> }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const warning = useTone('warning');
  const [isBusy, run] = useOneAtATime();
  const offer = pick(
    `Claim +${DAILY_REWARD_XP} XP & +${DAILY_REWARD_AFFECTION} Affection today`,
    `आज +${DAILY_REWARD_XP} XP और +${DAILY_REWARD_AFFECTION} स्नेह पाएं`,
  );

  return (
    <View
      className="flex-row items-center gap-2 rounded-3xl border p-3.5"
      style={{
        backgroundColor: isOpen ? warning.soft : colors.card,
        borderColor: isOpen ? warning.border : colors.border,
      }}
    >
      <RowLabel
        icon={isOpen ? Gift : Check}
        tone={isOpen ? 'warning' : 'success'}
        iconBg={isOpen ? colors.card : undefined}
        title={pick('Daily Interaction Reward', 'रोज़ मिलने का इनाम')}
        subtitle={isOpen ? offer : pick('Collected for today', 'आज का इनाम मिल चुका है')}
      />
      {isOpen ? (
        <Button label={pick('Claim', 'पाएं')} size="sm" haptic="none" busy={isBusy} onPress={() => run(onClaim)} />
      ) : (
        <Badge label={pick('Claimed', 'मिल गया')} tone="success" />
      )}
    </View>
  );
}

const AD_TREAT: CompanionBonusReward = {
  xpDelta: 30,
  affectionDelta: 15,
  happinessDelta: 10,
  energyDelta: 20,
  messageEn: '+30 XP, +15 Love & +20 Energy gifted!',
  messageHi: '+30 XP, +15 प्यार और +20 ऊर्जा का उपहार मिला!',
};

type AdTreatProps = Pick<RewardedAdCardProps, 'onStatusMessage'> & {
  onEarned: (treat: CompanionBonusReward) => Promise<unknown>;
};

export function AdTreat({ onEarned, onStatusMessage }: AdTreatProps) {
  return (
    <RewardedAdCard
      titleEn="Watch Ad for Companion Treat"
      titleHi="पालतू की ट्रीट के लिए विज्ञापन देखें"
      subtitleEn="Opt in to watch a short ad and gift your companion extra care points."
      subtitleHi="चाहें तो छोटा विज्ञापन देखें और अपने पालतू को देखभाल के अतिरिक्त अंक दें।"
      rewardBadgeEn="+30 XP • +15 Love"
      rewardBadgeHi="+30 XP • +15 प्यार"
      onRewardEarned={() => onEarned(AD_TREAT)}
      onStatusMessage={onStatusMessage}
    />
  );
}

export function RewardsLink({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <Touchable
      accessibilityLabel={pick('Open Gifts & Rewards', 'गिफ्ट और रिवॉर्ड्स खोलें')}
      className="flex-row items-center gap-2 rounded-3xl border p-3.5"
      style={{ backgroundColor: colors.card, borderColor: colors.border }}
      onPress={onPress}
    >
      <RowLabel
        icon={Sparkles}
        title={pick('Companion Treats & Wardrobe', 'पालतू की ट्रीट और पोशाकें')}
        subtitle={pick('Manage in Care Perks & Upgrades', 'केयर पर्क्स और अपग्रेड में देखें')}
      />
      <Badge label={pick('Open', 'खोलें')} />
    </Touchable>
  );
}
