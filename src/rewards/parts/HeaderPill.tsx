import { useResponsiveLayout } from '@/theme/responsive';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import type { IconComponent } from '@/ui/display/Icon';

type HeaderPillProps = Pick<ButtonProps, 'label' | 'accessibilityLabel' | 'onPress'> & { icon: IconComponent };

/** A shortcut in the title bar. On a small phone it gives up its label, so that the title stays whole. */
export function HeaderPill({ label, accessibilityLabel = label, ...button }: HeaderPillProps) {
  const { isSmallPhone } = useResponsiveLayout();
  if (isSmallPhone) {
    return <MiravelIconButton {...button} accessibilityLabel={accessibilityLabel} variant="soft" className="-my-0.5" />;
  }
  return (
    <Button
      {...button}
      label={label}
      accessibilityLabel={accessibilityLabel}
      variant="soft"
      size="sm"
      className="rounded-full"
    />
  );
}
