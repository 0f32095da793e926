import { CircleCheck, CircleX, Heart, ShieldCheck, TriangleAlert } from 'lucide-react-native';
import { type ReactNode, useEffect } from 'react';
import { AccessibilityInfo, ScrollView, useWindowDimensions, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Button } from '../controls/Button';
import { CloseButton } from '../controls/CloseButton';
import { Divider } from '../display/Divider';
import { IconTile } from '../display/IconTile';
import { useIsInFront } from '../lifecycle/useIsInFront';
import { useTone } from '../look/tones';
import { Haptics } from '../motion/haptics';
import { Text } from '../text/Text';
import { MiravelBottomSheet } from './MiravelBottomSheet';
import { dialogBodyHeight } from './sheet/layout';
import { TitleRow } from './sheet/TitleRow';

/** `rim` is the opacity of the tile's outline in a light theme, where it isn't the tone's own outline. */
const LOOKS = {
  success: { icon: CircleCheck, tone: 'success', rim: 0.3, button: 'success', haptic: 'success' },
  error: { icon: CircleX, tone: 'destructive', rim: undefined, button: 'destructive', haptic: 'error' },
  warning: { icon: TriangleAlert, tone: 'warning', rim: 0.35, button: 'accent', haptic: 'warning' },
  confirm: { icon: ShieldCheck, tone: 'purple', rim: 0.32, button: 'accent', haptic: 'medium' },
  info: { icon: Heart, tone: 'accent', rim: undefined, button: 'accent', haptic: 'medium' },
} as const;

export type PopupType = keyof typeof LOOKS;

export type PopupRequest = {
  title: string;
  message?: string;
  type?: PopupType;
  confirmText?: string;
  cancelText?: string;
  onConfirm?: () => void;
  /** Shows the cancel button whatever the type. Dismissing the popup runs neither callback. */
  onCancel?: () => void;
  /** It may open while she is still tapping on what lies below. */
  comesUnasked?: boolean;
  /** Runs last, however the popup went: answered, dismissed or replaced by another. */
  onGone?: () => void;
};

type CustomPopupModalProps = PopupRequest & { visible: boolean; onClose: () => void; children?: ReactNode };

export function CustomPopupModal(props: CustomPopupModalProps) {
  const { visible, title, message, type = 'info', confirmText, cancelText, onConfirm, onCancel, onClose } = props;
  const { colors } = useTheme();
  const { pick } = useLanguage();
  const { height } = useWindowDimensions();

  useEffect(() => {
    if (visible) Haptics[LOOKS[type].haptic]();
  }, [visible, type]);

  // On Android a new window is read only from its first control, which would leave the reason of a refusal unsaid.
  // What opens below the app lock is read out after the unlock.
  const isInFront = useIsInFront();
  useEffect(() => {
    if (visible && isInFront) AccessibilityInfo.announceForAccessibility(`${title}. ${message ?? ''}`);
  }, [visible, isInFront, title, message]);

  function handleConfirm() {
    onConfirm?.();
    onClose();
  }

  function handleCancel() {
    onCancel?.();
    onClose();
  }

  const header = (
    <TitleRow tile={<TypeTile type={type} />} title={title} className="px-5 pb-3.5 pt-1">
      <CloseButton haptic="none" style={{ backgroundColor: colors.cardSecondary }} onPress={() => onClose()} />
    </TitleRow>
  );

  return (
    <MiravelBottomSheet
      comesUnasked={props.comesUnasked}
      visible={visible}
      onClose={onClose}
      // At once, so that a popup that opens while this one slides away isn't closed with it.
      onRequestClose={onClose}
      header={header}
      scrollable={false}
      contentContainerStyle={{ paddingHorizontal: 0, paddingVertical: 0, gap: 0 }}
    >
      <Divider />
      <ScrollView
        className="grow-0"
        style={{ maxHeight: dialogBodyHeight(height) }}
        contentContainerClassName="gap-3 px-5 pb-2 pt-4"
      >
        {message ? (
          <Text accessibilityRole="alert" className="text-sm leading-5 text-muted-foreground">
            {message}
          </Text>
        ) : null}
        {props.children}
      </ScrollView>
      <View className="flex-row gap-3 px-5 pt-3">
        {(type === 'confirm' || onCancel) && (
          <Button
            label={cancelText || pick('Cancel', 'रद्द करें')}
            purpose={title}
            variant="outline"
            size="lg"
            className="flex-1"
            onPress={handleCancel}
          />
        )}
        <Button
          label={confirmText || pick('OK', 'ठीक है')}
          purpose={title}
          tone={LOOKS[type].button}
          size="lg"
          haptic="light"
          className="flex-1"
          labelClassName="font-extrabold"
          onPress={handleConfirm}
        />
      </View>
    </MiravelBottomSheet>
  );
}

function TypeTile({ type }: { type: PopupType }) {
  const { icon: Drawing, tone, rim } = LOOKS[type];
  const { isDark } = useTheme();
  const { strong, border } = useTone(tone);
  return (
    <IconTile
      icon={<Drawing size={28} color={strong} fill={type === 'info' ? strong : 'none'} />}
      tone={tone}
      size={44}
      borderColor={rim ? hexWithAlpha(strong, isDark ? 0.45 : rim) : border}
    />
  );
}
