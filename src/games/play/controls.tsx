import { Eye, Pause, Play, RotateCcw } from 'lucide-react-native';
import { View, type ViewProps } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { IconTile } from '@/ui/display/IconTile';
import { Heading } from '@/ui/text/Heading';
import { useGameColors } from '../gameColors';

export function ControlRow(props: ViewProps) {
  return <View {...props} className="flex-row gap-2" />;
}

/** A button that shares its row. On a narrow phone the word stays and the icon goes. */
export function Control({ icon, ...rest }: ButtonProps) {
  const { isSmallPhone } = useResponsiveLayout();
  return (
    <Button
      variant="secondary"
      icon={isSmallPhone ? undefined : icon}
      size="sm"
      hitSlop={0}
      className="min-h-12 flex-1 rounded-2xl px-1"
      {...rest}
    />
  );
}

type PauseProps = { isPaused: boolean; onToggle: () => void; disabled?: boolean };

export function PauseControl({ isPaused, onToggle, disabled }: PauseProps) {
  const { pick } = useLanguage();
  return (
    <Control
      icon={isPaused ? Play : Pause}
      label={isPaused ? pick('Resume', 'जारी रखें') : pick('Pause', 'रोकें')}
      disabled={disabled}
      onPress={() => onToggle()}
    />
  );
}

type MemoryControlsProps = PauseProps & {
  /** The help that shows her the flowers once more. */
  look: { label: string; left: number; isAllowed: boolean; onPress: () => void };
  restartLabel: string;
  onRestart: () => void;
};

/** The control row of the two memory games. */
export function MemoryControls({ look, restartLabel, onRestart, ...pause }: MemoryControlsProps) {
  return (
    <ControlRow>
      <PauseControl {...pause} />
      <Control
        icon={Eye}
        label={`${look.label} (${look.left})`}
        variant={look.left > 0 ? 'soft' : 'secondary'}
        haptic="none"
        disabled={!look.isAllowed}
        style={{ flexGrow: 1.2 }}
        onPress={() => look.onPress()}
      />
      <Control variant="primary" icon={RotateCcw} label={restartLabel} haptic="medium" onPress={() => onRestart()} />
    </ControlRow>
  );
}

/** Lies over a board while its game is paused. */
export function PauseCover({ isPaused, onToggle, disabled }: PauseProps) {
  const { pick } = useLanguage();
  const { shade } = useGameColors();
  if (!isPaused) return null;
  return (
    <View
      className="absolute inset-0 z-10 items-center justify-center gap-3"
      style={{ backgroundColor: shade('rgba(255, 255, 255, 0.86)', 'rgba(15, 23, 42, 0.78)') }}
    >
      <IconTile icon={Pause} size={48} />
      <Heading size="md" className="font-extrabold">
        {pick('Paused', 'रुका हुआ')}
      </Heading>
      <Button
        icon={Play}
        label={pick('Resume', 'जारी रखें')}
        className="px-6"
        disabled={disabled}
        onPress={() => onToggle()}
      />
    </View>
  );
}
