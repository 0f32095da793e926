/*
 * Shows the first page of the questionnaire, which asks for a name, a nickname and a birth date.
 * The answers live in flow.form rather than in this component, so they outlast a change of page.
 * The name is the one answer checked before questionStep moves to 2; the birth date may stay
 * empty.
 */
import { CalendarDays } from 'lucide-react-native';
import { View } from 'react-native';
import { type DateKey, formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { useToday } from '@/ui/lifecycle/useToday';
import { Text } from '@/ui/text/Text';
import { ageOn } from '../firstProfile';
import { useOnboarding } from '../flow';
import { BackLink, PageButtons, StepButton } from '../parts/buttons';
import { DateChoice } from '../parts/DateChoice';
import { Fields } from '../parts/Fields';
import { StepIntro } from '../parts/texts';

/** Nearer to most than today, from which the calendar would have to go back for decades. */
const USUAL_BIRTH_DATE = '1998-05-15';

export function AboutYouPage() {
  const { form, flow } = useOnboarding();
  const { t, pick } = useLanguage();
  // As long as this is empty, the picker gets neither a clear action nor a summary band.
  const birthDate = form.birthDateInput;

  // A name made only of spaces trims to nothing and brings up the warning, so she stays on this
  // page.
  function next() {
    if (form.nameInput.trim()) flow.change({ questionStep: 2 });
    else flow.popup.alert(t('error'), pick('Please enter your name', 'कृपया अपना नाम दर्ज करें'), 'warning');
  }

  return (
    <>
      <BackLink label={pick('Back', 'वापस जाएं')} onPress={() => flow.change({ step: 'auth' })} />
      <StepIntro title={pick('Tell us your name', 'अपना नाम बताएं')} />
      <Fields fieldIds={['q-name', 'q-nickname']} />
      <DateChoice
        label={pick('Birth Date (DOB)', 'जन्म तिथि (DOB)')}
        value={birthDate}
        opensOn={USUAL_BIRTH_DATE}
        onChange={(birthDateInput) => flow.change({ birthDateInput })}
        sheetTitle={pick('Select Birth Date (DOB)', 'जन्म तिथि (DOB) चुनें')}
        doneLabel={pick('Done', 'हो गया')}
        onClear={birthDate ? () => flow.change({ birthDateInput: '' }) : undefined}
        summary={birthDate ? <BirthDateBand birthDate={birthDate} /> : undefined}
      />
      <PageButtons>
        <StepButton label={pick('Next', 'अगला')} onPress={next} />
      </PageButtons>
    </>
  );
}

/**
 * Rendered only once a date is chosen, so birthDate can be relied on here.
 */
function BirthDateBand({ birthDate }: { birthDate: DateKey }) {
  const { colors } = useTheme();
  const { language, pick } = useLanguage();
  // Counted from useToday, not from a date fixed at first render. The badge is dropped when the
  // age is negative, as for a birth date after today, while 0 still shows as "0 yrs old".
  const age = ageOn(useToday(), birthDate);
  return (
    <View
      className="min-h-12 flex-row items-center gap-2.5 rounded-2xl px-3.5 py-2"
      style={{ backgroundColor: colors.primaryLight }}
    >
      <CalendarDays size={18} color={colors.primary} />
      <Text bold className="flex-1">
        {formatDate(birthDate, pick('d MMM yyyy', 'd MMMM yyyy'), language)}
      </Text>
      {age >= 0 && <Badge variant="solid" label={pick(`${age} yrs old`, `${age} वर्ष`)} />}
    </View>
  );
}
