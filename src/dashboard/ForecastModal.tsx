/*
 * Shows the periods to come in a modal, one row for each forecast. The rows are worked out during
 * rendering from the prediction and today's date, so there is no list in state that could go
 * stale. Whether the modal is open is up to the caller, through `visible`, and the buttons only
 * call back. A late prediction changes each row alike: the dates stay, and the ovulation line
 * goes.
 */
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { forecastsAhead } from '@/prediction/forecast';
import type { CyclePrediction, FutureCycleForecast } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { useToday } from '@/ui/lifecycle/useToday';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { Modal, ModalBackdrop, ModalBody, ModalContent, ModalFooter, ModalHeader } from '@/ui/overlays/Modal';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';

type ForecastModalProps = {
  visible: boolean;
  prediction: CyclePrediction;
  onClose: () => void;
  /**
   * The modal does not close itself here, so the caller has to do that as well as open the
   * reports.
   */
  onViewReports: () => void;
};

export function ForecastModal({ visible, prediction, onClose, onViewReports }: ForecastModalProps) {
  const { pick } = useLanguage();
  // The forecasts depend on the day, so the list is built anew when this hook gives another one.
  const today = useToday();
  // `isFirst` goes by the place in the list and not by `cycleIndex`, so the top row has no line
  // above it whatever index it carries. The body scrolls beyond 280px, which keeps the two buttons
  // in view.
  return (
    <Modal isOpen={visible} onClose={onClose} size="lg">
      <ModalBackdrop />
      <ModalContent className="max-w-[440px] p-5">
        <ModalHeader className="items-start gap-3">
          <View className="flex-1 gap-0.5">
            <Heading isTitle size="md" className="font-extrabold">
              {pick('6-Month Period Forecast', '6-माह का पीरियड अनुमान')}
            </Heading>
            <Label className="text-xs font-medium leading-[18px] text-muted-foreground">
              {pick('Predicted dates based on your cycle history.', 'चक्र इतिहास के आधार पर अनुमानित तिथियां।')}
            </Label>
          </View>
          <CloseButton onPress={() => onClose()} />
        </ModalHeader>
        <ModalBody scrollEnabled className="mb-4 max-h-[280px]">
          {forecastsAhead(prediction, today).map((cycle, index) => (
            <ForecastRow
              key={cycle.cycleIndex}
              cycle={cycle}
              isFirst={index === 0}
              showsOvulation={!prediction.isLate}
            />
          ))}
        </ModalBody>
        <ModalFooter className="items-stretch gap-3">
          <Button
            label={pick('Close', 'बंद करें')}
            variant="outline"
            className="flex-1 px-1"
            labelClassName="text-[13px]"
            onPress={() => onClose()}
          />
          <Button
            label={pick('View Reports', 'रिपोर्ट्स देखें')}
            className="flex-1 px-1"
            labelClassName="text-[13px]"
            onPress={() => onViewReports()}
          />
        </ModalFooter>
      </ModalContent>
    </Modal>
  );
}

type ForecastRowProps = { cycle: FutureCycleForecast; isFirst: boolean; showsOvulation: boolean };

/**
 * `accessible` makes the row a single element, so a screen reader reads the month, the dates and
 * the ovulation in one go. The badge takes its month from the start date: a period from Jun 29 to
 * Jul 3 stands under "Jun".
 */
function ForecastRow({ cycle, isFirst, showsOvulation }: ForecastRowProps) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const { text } = useTone();
  // Gives a date such as "Jun 17" in her language. The tests count the rows by the shape of two
  // such dates with an en dash between them, so another pattern here breaks that count.
  const short = (date: Date) => formatDate(date, 'MMM d', language);
  return (
    <View accessible className={cn('flex-row items-center gap-3 border-border py-2', !isFirst && 'border-t')}>
      <View
        className="h-11 w-12 items-center justify-center rounded-[14px]"
        style={{ backgroundColor: colors.primaryLight }}
      >
        <Label className="text-[13px] font-extrabold leading-5" style={{ color: text }}>
          {formatDate(cycle.expectedStartDate, 'MMM', language)}
        </Label>
      </View>
      <View className="flex-1">
        <Label className="font-bold leading-[22px]">{`${short(cycle.expectedStartDate)} – ${short(cycle.expectedEndDate)}`}</Label>
        {showsOvulation && (
          <Label className="text-xs font-medium leading-[18px]" style={{ color: colors.textSecondary }}>
            {`${pick('Ovulation', 'ओव्यूलेशन')}: ${short(cycle.ovulationDate)}`}
          </Label>
        )}
      </View>
    </View>
  );
}
