import { Check } from 'lucide-react-native';
import { Button } from '@/ui/controls/Button';
import { Label } from '@/ui/text/Label';
import type { PetActivity } from '../activities';
import type { PetSpec } from '../petCatalog';
import type { PetActivityPayload } from '../types';

export const PORTRAIT_SIZE = 132;

/** What the sheet hands each exercise. An exercise keeps its own progress, and starts afresh when it is mounted. */
export type ExerciseProps = {
  activity: PetActivity;
  pet: PetSpec;
  /** Today's rewards are not used up yet. */
  isRewarded: boolean;
  isBusy: boolean;
  onFinish: (payload?: PetActivityPayload) => void;
};

/** What to do now, or how it stands. A counter of seconds is `isQuiet`: a screen reader would never stop talking. */
export function Prompt({ children, isQuiet }: { children: string; isQuiet?: boolean }) {
  return (
    <Label
      accessibilityLiveRegion={isQuiet ? 'none' : 'polite'}
      className="text-center text-[15px] font-bold leading-6"
    >
      {children}
    </Label>
  );
}

type FinishButtonProps = ExerciseProps & { label: string; payload?: PetActivityPayload };

export function FinishButton({ activity, isBusy, onFinish, label, payload }: FinishButtonProps) {
  return (
    <Button
      label={label}
      icon={Check}
      size="lg"
      tone={activity.accentColor}
      haptic="none"
      busy={isBusy}
      busyLabel={label}
      className="mt-1 w-full"
      onPress={() => onFinish(payload)}
    />
  );
}
