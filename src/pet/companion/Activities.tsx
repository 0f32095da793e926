import { View } from 'react-native';
import { startOfDay } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { IconTile } from '@/ui/display/IconTile';
import { useToday } from '@/ui/lifecycle/useToday';
import { cn } from '@/ui/look/cn';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { getActivityDailyUsage } from '../actions';
import { PET_ACTIVITIES, type PetActivity, type PetActivityId } from '../activities';
import { useActivityLook } from '../activity/useActivityLook';
import { SectionHead } from '../pieces';
import type { PetState } from '../types';

const TWO_COLUMNS_FROM = 340;

type OnOpen = { onOpen: (id: PetActivityId) => void };

export function Activities({ petState, onOpen }: OnOpen & { petState: PetState }) {
  const { pick } = useLanguage();
  const today = startOfDay(useToday());
  return (
    <View className="gap-3 pt-2">
      <SectionHead
        title={pick('Daily Activities', 'दैनिक गतिविधियाँ')}
        caption={pick('Optional gentle pauses for XP & affection.', 'मन हो तो XP और स्नेह के लिए छोटे, सुकून भरे विराम।')}
      />
      <View className="flex-row flex-wrap justify-between gap-y-3">
        {PET_ACTIVITIES.map((activity) => (
          <ActivityTile
            key={activity.id}
            activity={activity}
            isDone={getActivityDailyUsage(petState, activity.id, today).remaining === 0}
            onOpen={onOpen}
          />
        ))}
      </View>
    </View>
  );
}

function ActivityTile({ activity, isDone, onOpen }: OnOpen & { activity: PetActivity; isDone: boolean }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const isNarrow = useResponsiveLayout().width < TWO_COLUMNS_FROM;
  const { icon, ground, ink } = useActivityLook(activity);
  const title = pick(activity.titleEn, activity.titleHi);
  const reward = isDone ? pick('Done', 'पूरा हुआ') : `+${activity.xpReward} XP`;

  return (
    <Touchable
      accessibilityLabel={title}
      accessibilityHint={reward}
      className={cn('gap-2 rounded-3xl border p-3', isNarrow ? 'w-full' : 'w-[48%]')}
      style={{ backgroundColor: colors.card, borderColor: colors.border }}
      onPress={() => onOpen(activity.id)}
    >
      <View className="flex-row items-center justify-between">
        <IconTile icon={icon} tone={ink} background={ground} />
        <Badge label={reward} tone={isDone ? 'success' : ink} />
      </View>
      <View className="gap-0.5">
        <Label className="font-bold">{title}</Label>
        <Caption className="text-[11px] leading-4">{pick(activity.descEn, activity.descHi)}</Caption>
      </View>
    </Touchable>
  );
}
