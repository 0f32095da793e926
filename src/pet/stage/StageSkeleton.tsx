import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Skeleton } from '@/ui/display/Skeleton';
import { useStageSize } from './useStageSize';

/** Stands in for a page around the stage until the stored companion has been read. */
export function StageSkeleton() {
  const { pick } = useLanguage();
  const { height } = useStageSize();
  return (
    <View
      accessible
      role="progressbar"
      aria-label={pick('Loading your companion', 'आपका पालतू आ रहा है')}
      className="gap-4"
    >
      <Skeleton className="h-9 rounded-full" />
      <Skeleton className="rounded-3xl" style={{ height }} />
      <Skeleton className="h-6 w-1/2" />
      <Skeleton className="h-20 rounded-3xl" />
    </View>
  );
}
