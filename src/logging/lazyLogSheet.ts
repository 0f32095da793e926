import { lazyPart } from '@/ui/lifecycle/lazyPart';

/** For those who open the log sheet without paying for its code at the start. */
export const LOG_SHEET = lazyPart(async () => (await import('./PeriodLogModal')).PeriodLogModal);
