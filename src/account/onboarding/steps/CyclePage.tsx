/*
 * Shows the second page of the questionnaire, with the cycle length, the period length and the
 * start of the last period. Each answer is kept in flow.form, so moving between questionStep 1, 2
 * and 3 loses none of them.
 */
import { useLanguage } from '@/i18n/LanguageProvider';
import { useOnboarding } from '../flow';
import { PageButtons, StepButton } from '../parts/buttons';
import { DateChoice } from '../parts/DateChoice';
import { Fields } from '../parts/Fields';
import { StepIntro } from '../parts/texts';

export function CyclePage() {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();

  // Nothing is checked here, so the date may be left empty. The theme is applied before the step
  // changes, so the theme page does not first appear in the old colours.
  function next() {
    // After a sign-out the app still wears the former theme, and the next page must show the one that it ticks.
    flow.setThemeMode(form.themeChoice);
    flow.change({ questionStep: 3 });
  }

  return (
    <>
      <StepIntro title={pick('About Your Cycle', 'आपके चक्र के बारे में')} />
      <Fields fieldIds={['q-cycle-len', 'q-period-len']} />
      <DateChoice
        label={pick('Last Period Start Date', 'पिछले पीरियड की शुरुआत')}
        value={form.lastPeriodStartInput}
        onChange={(lastPeriodStartInput) => flow.change({ lastPeriodStartInput })}
        onClear={form.lastPeriodStartInput ? () => flow.change({ lastPeriodStartInput: '' }) : undefined}
        sheetTitle={pick('Last Period Start Date', 'पिछले पीरियड की शुरुआत')}
        doneLabel={pick('Confirm Date', 'पुष्टि करें')}
        closesOnChoice
      />
      <PageButtons onBack={() => flow.change({ questionStep: 1 })}>
        <StepButton label={pick('Next', 'अगला')} onPress={next} />
      </PageButtons>
    </>
  );
}
