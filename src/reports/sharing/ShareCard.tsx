/*
 * Offers the ways out of a report as three buttons on one card: PDF, CSV and the doctor's summary.
 * It holds no state and calls straight into the sharing object given by its parent. CSV starts its
 * export at once and so shows a busy state, while the other two just open a sheet.
 */
import { FileSpreadsheet, FileText, Stethoscope } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';
import { Button } from '@/ui/controls/Button';
import { ReportCard } from '../screen/pieces';
import type { ReportSharing } from './useReportSharing';

export function ShareCard({ sharing }: { sharing: ReportSharing }) {
  const { pick } = useLanguage();
  // The accent border is laid over the soft variant on the CSV button; the doctor button gets its
  // look from the info tone instead.
  const { border } = useAccent();
  return (
    <ReportCard delay={190} title={pick('Share & Clinical Summary', 'डॉक्टर व एक्सपोर्ट')}>
      <View className="flex-row gap-2">
        <Button label="PDF" icon={FileText} className="grow px-1" onPress={sharing.openOptions} />
        <Button
          label="CSV"
          accessibilityLabel="CSV"
          icon={FileSpreadsheet}
          variant="soft"
          className="grow px-1"
          style={{ borderColor: border }}
          busy={sharing.isCsvBusy}
          busyLabel={pick('Saving', '...')}
          onPress={sharing.handleGenerateCSV}
        />
        <Button
          label={pick('Doctor', 'डॉक्टर')}
          icon={Stethoscope}
          variant="soft"
          tone="info"
          className="grow px-1"
          onPress={sharing.openDoctorSummary}
        />
      </View>
    </ReportCard>
  );
}
