import { CircleAlert, CircleCheck, Info, TriangleAlert } from 'lucide-react-native';
import { View, type ViewProps } from 'react-native';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { Text } from '../text/Text';
import { Icon, type IconSource } from './Icon';

const ICONS: Record<string, IconSource> = { destructive: CircleAlert, warning: TriangleAlert, success: CircleCheck };

type NoticeProps = ViewProps & { message: string; title?: string; tone?: Tone; icon?: IconSource };

/** A message that stays in the page, on a tinted strip: a failed save, a hint, a warning. */
export function Notice({ message, title, tone = 'info', icon, className, style, children, ...rest }: NoticeProps) {
  const { strong, soft, border, text } = useTone(tone);
  return (
    <View
      accessibilityRole={tone === 'destructive' ? 'alert' : undefined}
      accessibilityLiveRegion="polite"
      {...rest}
      className={cn('flex-row gap-2.5 rounded-2xl border p-3', className)}
      style={[{ backgroundColor: soft, borderColor: border }, style]}
    >
      <View className="pt-px">
        <Icon icon={icon ?? ICONS[tone] ?? Info} size={18} color={strong} />
      </View>
      <View className="flex-1 gap-0.5">
        {title ? (
          <Text size="sm" bold style={{ color: text }}>
            {title}
          </Text>
        ) : null}
        <Text className="text-[13px] font-medium leading-5" style={title ? undefined : { color: text }}>
          {message}
        </Text>
        {children}
      </View>
    </View>
  );
}
