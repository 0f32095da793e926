import { CalendarDays, HeartHandshake } from 'lucide-react-native';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { PanelCard } from '@/ui/display/PanelCard';
import { useChosenDay, useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { NoDatesLine, Placeholder, PromptCard, RefreshButton, UncheckedLinks } from '../pieces';
import { datesAhead, hasDates, type ShownCycle, shownDayMarks } from '../shownCycle';
import { checkStatus, usePartnerState } from '../usePartnerState';
import { useRefresh } from '../useRefresh';
import { YOUR_PARTNER } from '../wording';
import { DayDetails, Milestones, PregnancyCard } from './cards';
import { SharedMonth } from './SharedMonth';

const RISE = 14;
const PLACEHOLDER = [['h-6 w-2/5', 'h-7 w-20 rounded-full', 'h-64 rounded-2xl', 'h-3', 'h-3 w-3/5']];

/** Her shared dates, month by month. Nothing is logged here. */
export function PartnerCalendarScreen({ onNavigate }: Pick<ScreenNavigationProps, 'onNavigate'>) {
  const { t, pick, language } = useLanguage();
  const state = usePartnerState(checkStatus);
  const { stored, isLoading, areLinksUnchecked, shown, trackerName, loadFresh: loadPartnerCalendar } = state;
  const toast = useToast();
  const { isRefreshing, handleRefresh } = useRefresh(toast, stored);

  const header = (
    <View className="flex-row items-center gap-2">
      <View className="min-w-0 flex-1">
        <Label numberOfLines={1} className="text-xs font-semibold leading-[18px] text-muted-foreground">
          {`${trackerName || YOUR_PARTNER[language]} • ${t('appMode.partnerShort')}`}
        </Label>
        <Heading size="xl" className="font-extrabold">
          {t('calendar.title')}
        </Heading>
      </View>
      <RefreshButton label={pick('Refresh calendar', 'डेटा रिफ्रेश करें')} isBusy={isRefreshing} onPress={handleRefresh} />
      <Badge label={t('appMode.partnerShort')} icon={HeartHandshake} className="py-1.5" />
    </View>
  );

  return (
    <Page header={header} toast={toast} className="pt-2" onRefresh={handleRefresh}>
      {isLoading && <Placeholder cards={PLACEHOLDER} />}
      {shown && <SharedCalendar shown={shown} />}
      {areLinksUnchecked && <UncheckedLinks onRetry={loadPartnerCalendar} />}
      {!isLoading && !areLinksUnchecked && !shown && (
        <PromptCard
          icon={CalendarDays}
          title={pick('Waiting for Shared Calendar', 'साझा कैलेंडर प्रतीक्षा में')}
          message={pick(
            'Connect with your partner in Partner Sharing so shared cycle dates appear here.',
            'कनेक्ट होने पर आपकी साथी की साझा चक्र तिथियाँ यहाँ दिखेंगी।',
          )}
        >
          <Button
            size="lg"
            label={pick('Open Partner Sharing', 'पार्टनर शेयरिंग खोलें')}
            onPress={() => onNavigate('PartnerSharing')}
          />
        </PromptCard>
      )}
    </Page>
  );
}

function SharedCalendar({ shown }: { shown: ShownCycle }) {
  const today = useToday();
  const [selectedDay, setSelectedDay] = useChosenDay();
  const marks = shownDayMarks(shown);
  // Where he is, the day on which it began may still lie ahead.
  if (shown.isPeriodActive) marks.set(today, 'period');
  const { pregnancy } = shown;
  const ahead = datesAhead(shown, today);

  return (
    <>
      <Animated3DEntrance delay={40} distance={RISE}>
        <SharedMonth marks={marks} selectedDay={selectedDay} onSelect={setSelectedDay} />
      </Animated3DEntrance>
      <Animated3DEntrance delay={100} distance={RISE}>
        {hasDates(shown) ? (
          <DayDetails day={selectedDay} marks={marks} shown={shown} />
        ) : (
          <PanelCard>
            <NoDatesLine {...shown} />
          </PanelCard>
        )}
      </Animated3DEntrance>
      {(pregnancy || ahead.nextPeriod || ahead.fertile) && (
        <Animated3DEntrance delay={160} distance={RISE}>
          {pregnancy ? <PregnancyCard {...pregnancy} /> : <Milestones {...ahead} />}
        </Animated3DEntrance>
      )}
    </>
  );
}
