import type { ReactNode } from 'react';
import { View } from 'react-native';
import { FieldLabel } from '@/ui/text/FieldLabel';

/** Controls under a label like that of a `Field`; `aside` stands at the label's right. */
export function FormGroup({ label, aside, children }: { label: string; aside?: ReactNode; children: ReactNode }) {
  return (
    <View className="gap-1.5">
      <View className="flex-row items-center justify-between gap-2">
        <FieldLabel>{label}</FieldLabel>
        {aside}
      </View>
      {children}
    </View>
  );
}
