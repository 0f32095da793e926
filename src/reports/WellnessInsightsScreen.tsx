import { useDeferredValue, useState } from 'react';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { WELLNESS_LINK } from '@/ads/builtInAds';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { StoryCardModal, type StoryCardPayload } from '@/cycle/storyCard/StoryCardModal';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreLoad } from '@/storage/useStoreReload';
import { useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { BreathingCard } from './wellness/BreathingCard';
import { BreathingSheet } from './wellness/BreathingSheet';
import { HelplineCard } from './wellness/HelplineCard';
import { loadGuidedPhase } from './wellness/loadGuidedPhase';
import { MythSection } from './wellness/MythSection';
import { AwaitedPhaseCard, PhaseCard } from './wellness/PhaseCard';
import type { TopicKey } from './wellness/reliefTopics';
import { TopicCard } from './wellness/TopicCard';
import { TopicSheet, TopicTabs } from './wellness/TopicChoice';

export function WellnessInsightsScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, language, isHi } = useLanguage();
  const today = useToday();
  const toast = useToast();
  const { value, hasFailed } = useStoreLoad(() => loadGuidedPhase(language), `${language} ${today}`);
  const [topic, setTopic] = useState<TopicKey>('cramps');
  const [sheet, setSheet] = useState<'topics' | 'breathing'>();
  const [story, setStory] = useState<StoryCardPayload>();

  // The page waits the moment that the read takes: a guide that came and went would push all else about.
  const isRead = value !== undefined || hasFailed;
  const showsRest = useDeferredValue(isRead, false);
  const phase = value ?? 'none';
  // Her cramps are nothing to relieve at home.
  const isPregnant = phase === 'pregnancy';
  const closeSheet = () => setSheet(undefined);

  return (
    <>
      <Page title={t('wellness.title')} onBack={onBack} toast={toast}>
        {isRead && (
          <>
            {phase !== 'none' && !isPregnant && (
              <Animated3DEntrance>
                {phase === 'awaited' ? <AwaitedPhaseCard /> : <PhaseCard phase={phase} />}
              </Animated3DEntrance>
            )}
            <Animated3DEntrance delay={60}>
              <BreathingCard isPregnant={isPregnant} onPress={() => setSheet('breathing')} />
            </Animated3DEntrance>
            <Animated3DEntrance delay={110}>
              <TopicTabs topic={topic} onSelect={setTopic} onShowAll={() => setSheet('topics')} />
            </Animated3DEntrance>
            <Animated3DEntrance delay={160}>
              <TopicCard topic={topic} isPregnant={isPregnant} />
            </Animated3DEntrance>
          </>
        )}
        {showsRest && (
          <>
            <Animated3DEntrance delay={210}>
              <HelplineCard onError={toast.error} />
            </Animated3DEntrance>
            <Animated3DEntrance delay={390} distance={14}>
              <MythSection onShare={setStory} />
            </Animated3DEntrance>
            <AdMobBannerCard ownLink={WELLNESS_LINK} />
          </>
        )}
      </Page>
      <TopicSheet isOpen={sheet === 'topics'} topic={topic} onSelect={setTopic} onClose={closeSheet} />
      <BreathingSheet isPregnant={isPregnant} isOpen={sheet === 'breathing'} onClose={closeSheet} />
      <StoryCardModal visible={story !== undefined} payload={story} isHi={isHi} onClose={() => setStory(undefined)} />
    </>
  );
}
