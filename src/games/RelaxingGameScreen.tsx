import { RotateCcw } from 'lucide-react-native';
import { useState } from 'react';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { GAMES_LINK } from '@/ads/builtInAds';
import { RewardedAdCard } from '@/ads/RewardedAdCard';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { GameService } from './gameService';
import { type AchievementFilter, AchievementsTab } from './hub/AchievementsTab';
import { GamesTab } from './hub/GamesTab';
import { GoalCard } from './hub/GoalCard';
import { HistoryTab } from './hub/HistoryTab';
import { loadDashboardData, NOT_LOADED } from './hub/hubData';
import { StatsTab } from './hub/StatsTab';

const AD_BONUS_XP = 60;

const TABS = [
  { key: 'games', en: 'All Games', hi: 'सभी गेम्स' },
  { key: 'stats', en: 'Stats', hi: 'सांख्यिकी' },
  { key: 'achievements', en: 'Achievements', hi: 'उपलब्धियां' },
  { key: 'history', en: 'History', hi: 'इतिहास' },
] as const;

type HubTab = (typeof TABS)[number]['key'];

export function RelaxingGameScreen({ onBack, onOpenGame }: Pick<ScreenNavigationProps, 'onBack' | 'onOpenGame'>) {
  const { pick, language } = useLanguage();
  const toast = useToast();
  const today = useToday();
  const { value: data = NOT_LOADED, reload } = useStoreLoad(loadDashboardData, today);
  const [tab, setTab] = useState<HubTab>('games');
  const [filter, setFilter] = useState<AchievementFilter>('all');
  const [isAskingToReset, setAskingToReset] = useState(false);

  function showTab(wanted: HubTab) {
    setTab(wanted);
    if (wanted !== 'games') reload();
  }

  const handleResetStats = () => setAskingToReset(true);

  function confirmResetStats() {
    setAskingToReset(false);
    GameService.resetPerformance()
      .finally(reload)
      .then(
        () => toast.info(pick('Statistics reset successfully', 'आंकड़े रीसेट कर दिए गए')),
        () =>
          toast.error(
            pick("The statistics couldn't be reset. Please try again.", 'आंकड़े रीसेट नहीं हो सके। कृपया फिर से कोशिश करें।'),
          ),
      );
  }

  return (
    <Page
      title={pick('Relaxing Games', 'आरामदायक गेम्स')}
      subtitle={pick('Stress relief & self-care', 'तनाव-मुक्ति एवं आत्म-देखभाल')}
      onBack={onBack}
      toast={toast}
      bottomSpace={96}
    >
      <Animated3DEntrance delay={30} distance={14}>
        <GoalCard goal={data.goal} streak={data.streak} />
      </Animated3DEntrance>
      <SettingsSegmentedTabs
        filled
        crowded
        tabs={TABS.map((one) => ({ key: one.key, label: one[language] }))}
        activeTab={tab}
        onSelect={showTab}
      />
      {tab === 'games' && <GamesTab data={data} onOpenGame={onOpenGame} />}
      {tab === 'stats' && <StatsTab data={data} onReset={handleResetStats} />}
      {tab === 'achievements' && <AchievementsTab data={data} filter={filter} onFilter={setFilter} />}
      {tab === 'history' && <HistoryTab history={data.history} today={today} />}
      <RewardedAdCard
        titleEn="Watch Ad for +60 Calm XP"
        titleHi="+60 Calm XP के लिए विज्ञापन देखें"
        subtitleEn="Watch an optional short ad to boost your mindfulness level faster."
        subtitleHi="अपना माइंडफुलनेस स्तर तेज़ी से बढ़ाने के लिए एक छोटा विज्ञापन देखें।"
        rewardBadgeEn="+60 Calm XP"
        rewardBadgeHi="+60 Calm XP"
        onRewardEarned={() => GameService.grantBonusXP(AD_BONUS_XP).finally(reload)}
        onStatusMessage={toast.show}
      />
      <AdMobBannerCard ownLink={GAMES_LINK} compact />
      <MiravelDialog
        visible={isAskingToReset}
        onClose={() => setAskingToReset(false)}
        destructive
        icon={RotateCcw}
        title={pick('Reset Game Statistics?', 'गेम के आंकड़े रीसेट करें?')}
        description={pick(
          'Are you sure you want to reset your game scores and personal bests?',
          'क्या गेम के स्कोर और रिकॉर्ड वाकई रीसेट करने हैं?',
        )}
        confirmLabel={pick('Reset', 'रीसेट')}
        onConfirm={confirmResetStats}
      />
    </Page>
  );
}
