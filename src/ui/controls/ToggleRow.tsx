import { RowLabel, type RowLabelProps } from '../display/RowLabel';
import { cn } from '../look/cn';
import { Switch, type SwitchProps } from './Switch';

type ToggleRowProps = Omit<SwitchProps, 'children'> & RowLabelProps;

/** A setting with its switch; the whole row takes the tap. `tone` colours the icon. */
export function ToggleRow({ title, subtitle, subtitleColor, icon, iconBg, tone, className, ...rest }: ToggleRowProps) {
  return (
    <Switch accessibilityLabel={title} accessibilityHint={subtitle} {...rest} className={cn('py-2.5', className)}>
      <RowLabel
        title={title}
        subtitle={subtitle}
        subtitleColor={subtitleColor}
        icon={icon}
        iconBg={iconBg}
        tone={tone}
      />
    </Switch>
  );
}
