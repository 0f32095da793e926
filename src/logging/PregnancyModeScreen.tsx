import { CalendarDays, ShieldCheck } from 'lucide-react-native';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { apiService } from '@/api/apiService';
import { isDateKey } from '@/base/dates';
import type { ScreenNavigationProps } from '@/base/routeNames';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { dueDatesOn, withDueDate } from '@/storage/pregnancy';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { AppMode } from '@/storage/types';
import { useStoreReload } from '@/storage/useStoreReload';
import { Field } from '@/ui/controls/Field';
import { IconTile } from '@/ui/display/IconTile';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useToday } from '@/ui/lifecycle/useToday';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { isDueDateOn, shiftedDueDate } from './appMode/dueDate';
import { ModeChoice } from './appMode/ModeChoice';
import { ModeCard, PregnancyCard } from './appMode/StatusCards';
import { persistProfileUpdate, switchAppMode } from './appMode/switchAppMode';
import { EditorSheet } from './EditorSheet';
import { FAILED_TO_SAVE, useFieldEditor } from './useFieldEditor';

const RISE = 14;

const SWITCHED: Record<AppMode, Bilingual> = {
  period: { en: 'Period tracking restored.', hi: 'पीरियड ट्रैकिंग सक्रिय हो गई।' },
  mother: { en: 'Pregnancy mode enabled.', hi: 'गर्भावस्था मोड सक्रिय हो गया।' },
  partner: { en: 'Partner mode enabled.', hi: 'पार्टनर मोड सक्रिय हो गया।' },
};

async function loadMode() {
  const [profile, isSignedOut] = await Promise.all([
    StorageService.getProfile(),
    apiService.getToken().then(
      (token) => !token,
      () => false,
    ),
  ]);
  return { profile, isSignedOut };
}

export function PregnancyModeScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, language, pick } = useLanguage();
  const today = useToday();
  const toast = useToast();
  const editor = useFieldEditor();
  const loaded = useStoreReload(loadMode);
  const [isSwitching, runSwitch] = useOneAtATime();
  const mode = resolveAppMode(loaded?.profile);
  const dueDate = loaded?.profile?.pregnancyDueDate ?? '';

  const tellFailure = () => toast.error(FAILED_TO_SAVE[language]);

  const changeDueDate = (change: (stored: string) => string) =>
    persistProfileUpdate((stored) => withDueDate(stored, change(stored.pregnancyDueDate ?? ''), today), language);

  function handleSelectMode(chosen: AppMode) {
    if (chosen === mode) return;
    void runSwitch(() =>
      switchAppMode(chosen, language).then(
        (stored) => stored && toast.success(SWITCHED[chosen][language]),
        tellFailure,
      ),
    );
  }

  function handleShiftDueDate(weeks: number) {
    if (!isSwitching) changeDueDate((stored) => shiftedDueDate(stored, weeks, today)).catch(tellFailure);
  }

  const openDueDateEditor = () => editor.open(dueDate);

  async function handleSaveDueDate() {
    const typed = editor.text.trim();
    const refusal = pick('Enter a valid YYYY-MM-DD date.', 'सही तिथि YYYY-MM-DD में लिखें।');
    if (!isDateKey(typed)) return editor.refuse(refusal);
    if (!isDueDateOn(today, typed)) {
      const { earliest, latest } = dueDatesOn(today);
      const range = pick(`It lies between ${earliest} and ${latest}.`, `यह ${earliest} और ${latest} के बीच होती है।`);
      return editor.refuse(`${refusal} ${range}`);
    }
    const isSaved = await editor.closeAfter(changeDueDate(() => typed));
    if (isSaved) toast.success(pick('Due date updated.', 'प्रसव तिथि सहेजी गई।'));
  }

  return (
    <>
      <Page title={t('appMode.title')} onBack={onBack} toast={toast} className="gap-5 pt-5">
        <Animated3DEntrance delay={40} distance={RISE}>
          {loaded && mode === 'mother' ? (
            <PregnancyCard dueDate={dueDate} today={today} onEdit={openDueDateEditor} onShift={handleShiftDueDate} />
          ) : (
            <ModeCard mode={mode} />
          )}
        </Animated3DEntrance>
        <Animated3DEntrance delay={110} distance={RISE} className="gap-2">
          <SectionTitle>{pick('Choose mode', 'मोड चुनें')}</SectionTitle>
          <ModeChoice current={mode} onSelect={handleSelectMode} />
        </Animated3DEntrance>
        {/* With an account, the mode and the due date also go to the server. */}
        {loaded?.isSignedOut && (
          <Animated3DEntrance delay={180} distance={RISE} className="flex-row items-center gap-3 px-4">
            <IconTile icon={ShieldCheck} tone="success" />
            <Text className="flex-1 text-[13px] leading-5 text-muted-foreground">
              {pick(
                'Your health preferences stay private on your device.',
                'आपका सारा स्वास्थ्य डेटा आपके डिवाइस पर निजी रहता है।',
              )}
            </Text>
          </Animated3DEntrance>
        )}
        <AdMobBannerCard compact />
      </Page>
      <EditorSheet
        editor={editor}
        title={pick('Due Date', 'प्रसव तिथि')}
        icon={CalendarDays}
        tone="purple"
        confirmTone="purple"
        onConfirm={handleSaveDueDate}
      >
        <Field
          label="YYYY-MM-DD"
          placeholder="2027-07-18"
          keyboardType="numbers-and-punctuation"
          maxLength={10}
          error={editor.refusal}
          value={editor.text}
          onChangeText={editor.type}
          onSubmitEditing={handleSaveDueDate}
        />
      </EditorSheet>
    </>
  );
}
