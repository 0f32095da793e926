/*
 * Lays out the home from what `useHome` returns: the header, the hero, the date cards, the
 * insights and the daily sections. The one state kept here is `overlay`. Cards do not open
 * anything themselves: they call back, the callback sets `overlay`, and `HomeOverlays` shows it
 * and sets it to null again on closing. A save in an overlay runs `loadData`, which brings the new
 * records back through the same hook.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { todayKey } from '@/base/dates';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { Spinner } from '@/ui/display/Spinner';
import { BelowTheFold } from '@/ui/lifecycle/BelowTheFold';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { ModernToast } from '@/ui/overlays/ModernToast';
import { useToast } from '@/ui/overlays/useToast';
import { Box } from '@/ui/page/Box';
import { ScrollView } from '@/ui/page/ScrollView';
import { CycleHero } from './cards/CycleHero';
import { DateCards } from './cards/DateCards';
import { Insights } from './cards/Insights';
import { LateCard } from './cards/LateCard';
import { PregnancyHero } from './cards/PregnancyHero';
import { DailySections } from './DailySections';
import { DashboardHeader } from './DashboardHeader';
import { HomeOverlays, type Overlay } from './HomeOverlays';
import { useHome } from './useHome';

type DashboardScreenProps = Pick<ScreenNavigationProps, 'onNavigate'> & { onOpenSidebar?: () => void };

/** The home of the period and pregnancy modes: where she stands in her cycle, and today's one-tap logs. */
export function DashboardScreen({ onNavigate, onOpenSidebar }: DashboardScreenProps) {
  const { pick } = useLanguage();
  const { contentMaxWidth, pageHorizontalPadding, isCompact } = useResponsiveLayout();
  const toast = useToast();
  const { cycle, counts, todayLog, hasFailed, loadData } = useHome();
  // Holds one overlay at most: setting another replaces it, and null closes whatever is open.
  const [overlay, setOverlay] = useState<Overlay | null>(null);

  // Stands below the hooks because React needs the same hooks to run in each render. A failed load
  // offers the retry only while there is no cycle to show; once there is one, the home stays on
  // screen.
  if (!cycle) return <Loading onRetry={hasFailed ? loadData : undefined} />;
  const { profile, prediction } = cycle;
  // A guest has no profile, and this makes her a plain false.
  const isInPregnancyMode = Boolean(profile?.isPregnancyMode);
  // The column is never wider than 720 and its side padding never less than 18: a page padding of
  // 16 becomes 18, one of 24 stays.
  const column = {
    maxWidth: Math.min(720, contentMaxWidth),
    paddingHorizontal: Math.max(18, pageHorizontalPadding),
    paddingBottom: isCompact ? 120 : 135,
  };

  // The name falls back with `||`, so an empty nickname gives way to the name, and an empty name
  // to the guest greeting. The late card and the cycle hero give way in pregnancy mode. Logging a
  // period hands over `runningPeriod`, so that the sheet edits the one under way instead of adding
  // a second; logging signals opens the same sheet with the period part switched off.
  return (
    <Box className="flex-1 bg-background">
      <ModernToast toast={toast} onHide={toast.hide} />
      <ScrollView className="flex-1" showsVerticalScrollIndicator={false}>
        <View className="w-full gap-3.5 self-center pt-2" style={column}>
          <DashboardHeader
            userName={profile?.nickname || profile?.name || pick('Guest', 'अतिथि')}
            currentStreak={counts.currentStreak}
            pendingTodoCount={counts.pendingTodos}
            unreadNotifCount={counts.unreadNotifications}
            onOpenSidebar={onOpenSidebar}
            onOpenProfile={() => onNavigate('ProfileSecurity')}
            onOpenTodo={() => onNavigate('TodoList')}
            onOpenNotifications={() => onNavigate('Notifications')}
          />
          {prediction.isLate && !isInPregnancyMode && <LateCard prediction={prediction} />}
          <Animated3DEntrance delay={40}>
            {isInPregnancyMode ? (
              <PregnancyHero {...cycle} onNavigate={onNavigate} />
            ) : (
              <CycleHero
                cycle={cycle}
                onNavigate={onNavigate}
                onLogPeriod={() =>
                  setOverlay({ kind: 'log', opening: { logToEdit: cycle.runningPeriod, initialDate: todayKey() } })
                }
              />
            )}
          </Animated3DEntrance>
          {!isCyclePaused(cycle) && (
            <Animated3DEntrance delay={80}>
              <DateCards prediction={prediction} onNavigate={onNavigate} />
            </Animated3DEntrance>
          )}
          <BelowTheFold>
            <Animated3DEntrance delay={140}>
              <Insights
                cycle={cycle}
                onNavigate={onNavigate}
                onOpenForecast={() => setOverlay({ kind: 'forecast' })}
                onLogSignals={() => setOverlay({ kind: 'log', opening: { initialIncludePeriod: false } })}
              />
            </Animated3DEntrance>
            <DailySections
              cycle={cycle}
              counts={counts}
              todayLog={todayLog}
              onNavigate={onNavigate}
              onShare={(payload) => setOverlay({ kind: 'story', payload })}
              onError={toast.error}
            />
          </BelowTheFold>
        </View>
      </ScrollView>
      <HomeOverlays
        overlay={overlay}
        prediction={prediction}
        onClose={() => setOverlay(null)}
        onSaved={loadData}
        onNavigate={onNavigate}
        onError={toast.error}
      />
    </Box>
  );
}

/**
 * Shows the spinner as long as no `onRetry` is given. The button calls it without arguments, so
 * the press event does not end up as a parameter of the load.
 */
function Loading({ onRetry }: { onRetry?: () => void }) {
  const { pick } = useLanguage();
  return (
    <Box className="flex-1 items-center justify-center bg-background">
      {onRetry ? (
        <Button label={pick('Try again', 'फिर से कोशिश करें')} variant="soft" onPress={() => onRetry()} />
      ) : (
        <Spinner size="large" />
      )}
    </Box>
  );
}
