/*
 * Shows the cycle lengths and the PCOS switch from the stored profile and writes each change back.
 * Pressing a row chooses the length in `edited` and opens the one editor that all rows share; its
 * save runs through `saveLength` and `storeLength`, which also renews the prediction for the
 * widget. The switch goes through `savePcosMode`, without a prediction. Both paths write with
 * `saveSetting` and set `profile` only after success, so a failed change leaves the former values
 * on display.
 */
import { HeartPulse } from 'lucide-react-native';
import { type ReactNode, useEffect, useState } from 'react';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { blankProfile } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { UserProfile } from '@/storage/types';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Divider } from '@/ui/display/Divider';
import { PanelCard } from '@/ui/display/PanelCard';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { predictForWidget } from './predictForWidget';
import { LengthEditor } from './predictionSettings/LengthEditor';
import { daysOf, LENGTHS, type Length } from './predictionSettings/lengths';
import { PredictionRow } from './predictionSettings/PredictionRow';
import { FAILED_TO_SAVE, useFieldEditor } from './useFieldEditor';

/**
 * The base for a profile that has to be started because none is stored; an existing profile takes
 * nothing from here.
 */
const WITHOUT_PROFILE: Partial<UserProfile> = {
  name: 'Miravel User',
  nickname: 'User',
  lutealPhaseLength: LENGTHS.lutealPhaseLength.usualDays,
};

/**
 * Merges into the profile as stored at that moment, not into the screen's copy, so fields changed
 * elsewhere in the meantime are kept.
 */
const saveSetting = (setting: Partial<UserProfile>) =>
  StorageService.updateProfile((stored) => ({ ...stored, ...setting }), blankProfile(WITHOUT_PROFILE));

export function PredictionSettingsScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, language, pick } = useLanguage();
  const toast = useToast();
  const editor = useFieldEditor();
  const [profile, setProfile] = useState<UserProfile | null>(null);
  // The editor is mounted all the time and needs a length even before the first press on a row,
  // which then replaces this one.
  const [edited, setEdited] = useState<Length>('avgPeriodLength');

  useEffect(() => {
    // A slow first read may arrive after a save. What was saved is newer and must win, so the read
    // counts only while there is no profile yet.
    void StorageService.getProfile().then((read) => setProfile((saved) => saved ?? read));
  }, []);

  // Resolves to the days that the row will show, which may differ from `days`. `edited` stays the
  // one from the render in which the save began, so the written and the returned length are the
  // same.
  async function storeLength(days: number) {
    const saved = await saveSetting({ [edited]: days });
    // It leaves the lengths that it has learned on `saved`, and the rows show those.
    await predictForWidget(saved, language);
    // Must follow the prediction, which completes this same object; rendering before that would
    // show the rows without the learned lengths.
    setProfile(saved);
    return daysOf(saved, edited);
  }

  // The editor gets the running promise rather than its result and decides whether it may close.
  // If it doesn't, no confirmation appears.
  async function saveLength(days: number) {
    const storing = storeLength(days);
    if (!(await editor.closeAfter(storing))) return;
    // Awaiting the same promise again stores nothing twice; it only fetches the result.
    const kept = await storing;
    // With 35 saved and 28 learned from her periods, `kept` is 28, and she is told so instead of
    // reading that her setting was taken.
    if (kept === days) toast.success(t('confirm.settingsUpdated'));
    else toast.info(pick(`Your logged periods make it ${kept} days.`, `आपके दर्ज पीरियड के हिसाब से यह ${kept} दिन है।`));
  }

  async function savePcosMode(pcosMode: boolean) {
    // A failure becomes null, and returning before `setProfile` leaves the switch at its former
    // value.
    const saved = await saveSetting({ pcosMode }).catch(() => null);
    if (!saved) return toast.error(FAILED_TO_SAVE[language]);
    setProfile(saved);
    toast.success(
      pcosMode
        ? pick('PCOS / Irregular Mode enabled', 'PCOS / अनियमित मोड चालू किया गया')
        : pick('Standard cycle mode restored', 'नियमित चक्र मोड लागू किया गया'),
    );
  }

  const rowOf = (length: Length) => (
    <PredictionRow
      length={length}
      days={daysOf(profile, length)}
      onPress={() => {
        setEdited(length);
        // Uses `length`, because `edited` holds the previous choice until the next render.
        editor.open(String(daysOf(profile, length)));
      }}
    />
  );

  return (
    <>
      <Page title={t('settings.cyclePrediction')} onBack={onBack} toast={toast} className="gap-6 pt-5">
        <Section title={pick('Cycle', 'चक्र')} delay={40}>
          {rowOf('avgPeriodLength')}
          <Divider />
          {rowOf('avgCycleLength')}
        </Section>
        <Section
          title={pick('Ovulation', 'ओव्यूलेशन')}
          caption={pick('Days between ovulation and your next period.', 'ओव्यूलेशन और अगले पीरियड के बीच के दिन।')}
          delay={120}
        >
          {rowOf('lutealPhaseLength')}
        </Section>
        <Section title={pick('PCOS & Irregular Cycles', 'पीसीओएस / अनियमित चक्र')} delay={180}>
          <ToggleRow
            icon={HeartPulse}
            title={pick('PCOS / Irregular Cycle Mode', 'PCOS / अनियमित चक्र मोड')}
            subtitle={pick('Gentler late-period alerts', 'कम तनाव वाले लेट अलर्ट')}
            className="py-3"
            value={Boolean(profile?.pcosMode)}
            onValueChange={savePcosMode}
          />
        </Section>
      </Page>
      <LengthEditor editor={editor} length={edited} storedDays={daysOf(profile, edited)} onSave={saveLength} />
    </>
  );
}

type SectionProps = { title: string; caption?: string; delay: number; children: ReactNode };

/**
 * The callers pass rising delays, 40, 120 and 180, so the cards come in from top to bottom.
 */
function Section({ title, caption, delay, children }: SectionProps) {
  return (
    <Animated3DEntrance delay={delay} distance={14} className="gap-2">
      <SectionTitle>{title}</SectionTitle>
      <PanelCard className="gap-0 py-1">{children}</PanelCard>
      {caption ? <Text className="px-1 text-xs leading-[18px] text-muted-foreground">{caption}</Text> : null}
    </Animated3DEntrance>
  );
}
