import { Eye, EyeOff } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Field } from '@/ui/controls/Field';
import { Touchable } from '@/ui/controls/Touchable';
import { Icon } from '@/ui/display/Icon';
import { useFieldChain } from '../../entry/typing';
import { type Flow, useOnboarding } from '../flow';
import { FIELDS, type FieldId, type FieldSpec } from './fieldTable';
import { FieldLabel } from './texts';

export function focusTracking(flow: Flow, fieldId: string) {
  return {
    onFocus: () => flow.change({ focusedFieldId: fieldId }),
    onBlur() {
      // The next field may have reported its focus first.
      if (flow.form.focusedFieldId === fieldId) flow.change({ focusedFieldId: undefined });
    },
  };
}

type FieldsProps = {
  fieldIds: readonly FieldId[];
  /** What stands at the far end of a field's label. */
  rightActions?: Partial<Record<FieldId, ReactNode>>;
  /** The keyboard's own key leads from field to field, and does this on the last. */
  onSubmit?: () => void;
};

export function Fields({ fieldIds, rightActions, onSubmit }: FieldsProps) {
  const { form, flow } = useOnboarding();
  const { pick } = useLanguage();
  const { isCompact, fontScale } = useResponsiveLayout();
  const isTight = isCompact || fontScale > 1;
  const chain = useFieldChain(fieldIds, onSubmit);

  function renderAuthField(fieldId: FieldId) {
    const { boundTo, repeatsValue, placeholder, required, icon, entry, ...spec }: FieldSpec = FIELDS[fieldId];
    const label = pick(...spec.label) + (repeatsValue ? form[boundTo] : '');
    const isPassword = boundTo === 'password';
    return (
      <View key={fieldId} className="gap-1.5">
        <FieldLabel label={label} required={required} rightAction={rightActions?.[fieldId]} />
        <Field
          {...entry}
          {...focusTracking(flow, fieldId)}
          {...chain(fieldId)}
          testID={fieldId}
          accessibilityLabel={label}
          placeholder={placeholder && pick(...placeholder)}
          // Smaller, so that the longer placeholders fit.
          inputClassName={isTight && !form[boundTo] ? 'text-[13px] web:text-ellipsis' : undefined}
          icon={icon}
          value={form[boundTo]}
          onChangeText={(text) => flow.change({ [boundTo]: text })}
          secureTextEntry={isPassword && !form.showPassword}
          trailing={isPassword && <PasswordToggle />}
        />
      </View>
    );
  }

  return <View className="gap-3.5">{fieldIds.map(renderAuthField)}</View>;
}

function PasswordToggle() {
  const { form, flow } = useOnboarding();
  const { colors } = useTheme();
  return (
    <Touchable
      accessibilityLabel={form.showPassword ? 'Hide password' : 'Show password'}
      className="-ml-2.5 -mr-3 h-11 w-11 items-center justify-center"
      onPress={() => flow.change({ showPassword: !form.showPassword })}
    >
      <Icon icon={form.showPassword ? EyeOff : Eye} size={18} color={colors.textMuted} />
    </Touchable>
  );
}
