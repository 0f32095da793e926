/*
 * Draws grey shapes in two cards while a report loads, with the first one as high as the ring that
 * will follow.
 */
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Skeleton } from '@/ui/display/Skeleton';
import { CardSurface } from '../CardSurface';
import { useRingSize } from './ProgressRing';

/** Holds the places of the first two cards, so that nothing moves when they come. */
export function ReportSkeleton() {
  const { t } = useLanguage();
  const ringSize = useRingSize();
  // `accessible` joins the shapes into one element, so a screen reader announces a single loading
  // label.
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={t('loading')} className="gap-4">
      <CardSurface>
        <Skeleton className="rounded-2xl" style={{ height: ringSize }} />
        <Skeleton className="h-[68px] rounded-2xl" />
      </CardSurface>
      <CardSurface>
        <Skeleton className="my-2 h-5 w-2/5" />
        <Skeleton />
        <Skeleton />
        <Skeleton className="w-3/5" />
      </CardSurface>
    </View>
  );
}
