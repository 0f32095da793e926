/*
 * Frames the security settings cards and draws the heading row at their top. A caller wraps its
 * content in SecurityCard and puts a CardHead first, with the matching form below it. Neither
 * holds state: whether a protection is on comes in through isOn, so the row changes when the
 * caller renders again with new values.
 */
import { Check } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import type { Toast } from '@/ui/overlays/useToast';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';

/** What the tab hands each of its cards and sheets. */
export type Saving = { toast: Toast; onSaved: () => Promise<void> };

export function SecurityCard({ delay, children }: { delay: number; children: ReactNode }) {
  return (
    <Animated3DEntrance delay={delay} distance={14}>
      <Card className="gap-4 rounded-3xl">{children}</Card>
    </Animated3DEntrance>
  );
}

type CardHeadProps = {
  icon: IconSource;
  title: string;
  /** What this guards. */
  line: string;
  /** Turns the tile green and shows the badge. */
  isOn: boolean;
  /**
   * Without this text no badge is drawn, even while isOn is true; the tile turns green all the
   * same.
   */
  badge?: string;
  /**
   * Sits at the end of the row, after the text column, which stretches to fill the width between
   * tile and children.
   */
  children?: ReactNode;
};

export function CardHead({ icon, title, line, isOn, badge, children }: CardHeadProps) {
  return (
    <View className="flex-row items-center gap-3">
      <IconTile icon={icon} size={44} tone={isOn ? 'success' : 'accent'} />
      <View className="flex-1">
        <View className="flex-row flex-wrap items-center gap-x-2">
          <Heading size="sm" className="shrink">
            {title}
          </Heading>
          {isOn && badge ? <Badge size="sm" tone="success" icon={Check} label={badge} /> : null}
        </View>
        <Text className="text-xs leading-[18px] text-muted-foreground">{line}</Text>
      </View>
      {children}
    </View>
  );
}
