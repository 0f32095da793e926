/*
 * Builds the deck of today's insight cards and decides what a press on each one does. The content
 * comes from insightsFor in the current language, and the handlers from a table keyed by insight
 * id. The two are joined just before the deck is drawn.
 */
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { useAccent } from '@/theme/useAccent';
import { Label } from '@/ui/text/Label';
import { InfinityStackedDeck } from '../deck/InfinityStackedDeck';
import type { HomeCycle } from '../homeData';
import { type InsightId, insightsFor } from '../insights';
import { type Navigate, TitleRow } from './pieces';

type InsightsProps = Navigate & { cycle: HomeCycle; onOpenForecast: () => void; onLogSignals: () => void };

export function Insights({ cycle, onNavigate, onOpenForecast, onLogSignals }: InsightsProps) {
  const { language, pick } = useLanguage();
  const { accent } = useAccent();
  // Stands in for the forecast while the cycle is paused. Pregnancy mode leads to its own screen;
  // other pauses, or a missing profile, lead to logging signals.
  const withoutForecast = cycle.profile?.isPregnancyMode ? () => onNavigate('PregnancyMode') : onLogSignals;
  // The Record type demands a handler for each InsightId, so a new id won't compile until it has
  // an action.
  const actions: Record<InsightId, () => void> = {
    phase: isCyclePaused(cycle) ? withoutForecast : onOpenForecast,
    nutrition: () => onNavigate('WellnessInsights'),
    diary: () => onNavigate('SecretDiary'),
    mindfulness: () => onNavigate('RelaxingGame'),
    symptoms: onLogSignals,
  };
  // The insight is spread first, so the action text and handler set here win over fields of the
  // same name.
  const cards = insightsFor(cycle, language).map((insight) => ({
    ...insight,
    actionText: pick('Next →', 'आगे →'),
    onPressCard: actions[insight.id],
  }));

  return (
    <View className="gap-2 pt-2">
      <TitleRow title={pick("Today's Insights", 'आज की इनसाइट्स')} className="px-1">
        <Label className="text-xs font-semibold text-muted-foreground">
          {pick('Swipe or Next', 'स्वाइप या नेक्स्ट करें')}
        </Label>
      </TitleRow>
      <InfinityStackedDeck cards={cards} accentColor={accent} />
    </View>
  );
}
