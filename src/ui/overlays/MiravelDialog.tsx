import { useWindowDimensions } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Text } from '../text/Text';
import { SheetFrame, type SheetFrameProps } from './SheetFrame';
import { dialogBodyHeight } from './sheet/layout';

type MiravelDialogProps = Omit<SheetFrameProps, 'visible'> & {
  visible?: boolean;
  isOpen?: boolean;
  description?: string;
  confirmText?: string;
  cancelText?: string;
  isDestructive?: boolean;
};

/** A question in a sheet. Confirming leaves it open: the caller closes it. */
export function MiravelDialog(props: MiravelDialogProps) {
  const { isOpen, description, confirmText, cancelText, isDestructive, children, ...frame } = props;
  const { pick } = useLanguage();
  const { height } = useWindowDimensions();
  return (
    <SheetFrame
      maxBodyHeight={dialogBodyHeight(height)}
      {...frame}
      visible={frame.visible ?? isOpen ?? false}
      confirmLabel={frame.confirmLabel ?? confirmText}
      cancelLabel={cancelText ?? frame.cancelLabel ?? pick('Cancel', 'रद्द करें')}
      destructive={isDestructive || frame.destructive}
    >
      {description ? <Text className="text-sm leading-5 text-muted-foreground">{description}</Text> : null}
      {children}
    </SheetFrame>
  );
}
