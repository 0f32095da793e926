import { logFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { STORAGE_KEYS, WIDGET_SETTINGS_KEY } from './keys';
import { notifyListeners } from './notices';
import { changeRecords, inspectRecord, readRecordOr, writeRecord } from './records';
import type { WidgetConfig, WidgetSettings } from './types';

export const DEFAULT_WIDGET_CONFIG: Readonly<WidgetConfig> = {
  theme: 'rose',
  showProgress: true,
  showFertility: true,
  dailyQuoteEnabled: true,
  privacyMode: false,
};

export const DEFAULT_WIDGET_SETTINGS: Readonly<WidgetSettings> = {
  showPregnancyWidget: true,
  showCycleWidget: true,
  showWaterWidget: true,
  showVitalsWidget: true,
};

const inspectWidgetConfig = () => inspectRecord<WidgetConfig>(STORAGE_KEYS.WIDGET_CONFIG, isRecord);

export const widgetPreferenceStore = {
  /** For callers that must not take trouble for the defaults, which mask nothing. */
  inspectWidgetConfig,

  async getWidgetConfig(): Promise<WidgetConfig> {
    const read = await inspectWidgetConfig();
    if (read.status === 'value') return read.value;
    if (read.status !== 'none') {
      console.warn('Failed to load widget config:', read.status === 'failed' ? read.error : 'unreadable text');
    }
    return { ...DEFAULT_WIDGET_CONFIG };
  },

  /** Tells whether it was stored. */
  saveWidgetConfig: (config: WidgetConfig): Promise<boolean> =>
    changeRecords(async (turn) => {
      await turn.write(STORAGE_KEYS.WIDGET_CONFIG, config);
      notifyListeners();
      return true;
    }).catch((error) => {
      logFailure('Failed to save widget config:')(error);
      return false;
    }),

  getWidgetSettings: () => readRecordOr<WidgetSettings>(WIDGET_SETTINGS_KEY, { ...DEFAULT_WIDGET_SETTINGS }),

  saveWidgetSettings: (settings: WidgetSettings) => writeRecord(WIDGET_SETTINGS_KEY, settings),
};
