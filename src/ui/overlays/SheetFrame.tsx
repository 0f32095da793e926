import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '../controls/Button';
import { CloseButton } from '../controls/CloseButton';
import type { HapticKind } from '../controls/Touchable';
import { Divider } from '../display/Divider';
import type { IconSource } from '../display/Icon';
import { IconTile } from '../display/IconTile';
import { Notice } from '../display/Notice';
import type { Tone } from '../look/tones';
import { ActionsheetScrollView } from './Actionsheet';
import { PlainSheet } from './PlainSheet';
import { TitleRow } from './sheet/TitleRow';

export type SheetFrameProps = {
  visible: boolean;
  /** The X, the cancel button, the backdrop, a drag down and the back key. */
  onClose: () => void;
  title: string;
  subtitle?: string;
  icon?: IconSource;
  iconBg?: string;
  /** The colour of the icon tile. */
  tone?: Tone;
  children?: ReactNode;
  /** Stands above the buttons, where it is seen however far the body is scrolled. */
  errorMessage?: string | null;
  /** The buttons show with a `confirmLabel` and `onConfirm`; a `cancelLabel` alone gives just the cancel button. */
  confirmLabel?: string;
  /** Doesn't close the sheet. */
  onConfirm?: () => void;
  confirmIcon?: IconSource;
  confirmHaptic?: HapticKind;
  confirmDisabled?: boolean;
  confirmTone?: Tone;
  cancelLabel?: string;
  /** What the X is announced as; "Close" when absent. */
  closeLabel?: string;
  destructive?: boolean;
  /** The confirm button spins, and the sheet can't be closed until the outcome is known. */
  busy?: boolean;
  busyLabel?: string;
  /** Stays in view below the body, for buttons of the caller's own. */
  footer?: ReactNode;
  maxBodyHeight?: number;
  /** The share of the window's height that the whole sheet may take. */
  maxHeightShare?: number;
  /** It has slid out of sight. */
  onGone?: () => void;
};

/** The usual sheet: icon tile, title and X, a scrolling body, cancel and confirm. */
export function SheetFrame(props: SheetFrameProps) {
  const { visible, onClose, title, subtitle, icon, iconBg, tone, destructive, busy, errorMessage } = props;
  const { colors, theme } = useTheme();
  const close = () => {
    if (!busy) onClose();
  };
  const tile = icon && (
    <IconTile
      icon={icon}
      size={44}
      tone={tone ?? (destructive ? 'destructive' : 'accent')}
      background={iconBg}
      borderColor={destructive ? theme.semantics.destructiveBorder : colors.border}
    />
  );

  return (
    <PlainSheet
      isOpen={visible}
      onClose={close}
      onGone={props.onGone}
      maxHeightShare={props.maxHeightShare}
      className="px-0"
    >
      <TitleRow tile={tile} title={title} subtitle={subtitle} className="px-5 pb-3.5">
        <CloseButton accessibilityLabel={props.closeLabel} disabled={busy} onPress={close} />
      </TitleRow>
      <Divider className="w-full" />
      <ActionsheetScrollView
        showsVerticalScrollIndicator={false}
        className="grow"
        style={{ maxHeight: props.maxBodyHeight }}
        contentContainerClassName="gap-4 px-5 pb-2 pt-4"
      >
        {props.children}
      </ActionsheetScrollView>
      <View className="mt-auto w-full gap-3 px-5 pt-3">
        {errorMessage ? <Notice tone="destructive" message={errorMessage} /> : null}
        {props.footer}
        <FrameButtons {...props} onClose={close} />
      </View>
    </PlainSheet>
  );
}

function FrameButtons(props: SheetFrameProps) {
  const { onClose, cancelLabel, confirmLabel, onConfirm, destructive, busy } = props;
  const { pick } = useLanguage();
  if (cancelLabel === undefined && !(confirmLabel && onConfirm)) return null;
  return (
    <View className="flex-row gap-3">
      <Button
        label={cancelLabel ?? pick('Cancel', 'रद्द करें')}
        variant="outline"
        size="lg"
        className="flex-1"
        disabled={busy}
        onPress={onClose}
      />
      {confirmLabel && onConfirm ? (
        <Button
          label={confirmLabel}
          icon={props.confirmIcon}
          tone={props.confirmTone}
          variant={destructive ? 'destructive' : 'primary'}
          size="lg"
          className="flex-1"
          labelClassName="font-extrabold"
          haptic={props.confirmHaptic ?? (destructive ? 'warning' : 'medium')}
          disabled={props.confirmDisabled}
          busy={busy}
          busyLabel={props.busyLabel}
          onPress={() => onConfirm()}
        />
      ) : null}
    </View>
  );
}
