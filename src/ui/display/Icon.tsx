import { type ComponentType, isValidElement, type ReactElement } from 'react';

export type IconComponent = ComponentType<{ size?: number; color?: string }>;

/** An icon component, which the control sizes and colours, or an element that is drawn as it is. */
export type IconSource = IconComponent | ReactElement;

export function Icon({ icon, size, color }: { icon: IconSource | undefined; size: number; color: string }) {
  if (!icon || isValidElement(icon)) return icon;
  const Drawing = icon;
  return <Drawing size={size} color={color} />;
}
