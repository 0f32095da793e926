import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { FieldInput } from '../forms/FieldInput';
import type { NewPassword } from './passwordRules';

type NewPasswordFieldsProps = {
  typed: NewPassword;
  onType: (change: Partial<NewPassword>) => void;
  onSubmit: () => void;
};

/** Side by side where there is room for both placeholders beside their eyes. */
export function NewPasswordFields({ typed, onType, onSubmit }: NewPasswordFieldsProps) {
  const { pick } = useLanguage();
  const { isSmallPhone, isCompact, fontScale } = useResponsiveLayout();
  const share = isSmallPhone ? undefined : 'flex-1';
  const isTight = !isSmallPhone && (isCompact || fontScale > 1);
  // Smaller, so that both placeholders fit.
  const sizeOf = (text: string) => (isTight && !text ? 'text-[13px]' : undefined);
  return (
    <View className={isSmallPhone ? 'gap-4' : 'flex-row gap-2.5'}>
      <FieldInput
        isPassword
        className={share}
        inputClassName={sizeOf(typed.password)}
        label={pick('New Password', 'नया पासवर्ड')}
        placeholder={pick('Min 4 chars', 'न्यूनतम 4 अक्षर')}
        value={typed.password}
        onChangeText={(password) => onType({ password })}
      />
      <FieldInput
        isPassword
        className={share}
        inputClassName={sizeOf(typed.confirmation)}
        label={pick('Confirm Password', 'पुष्टि करें')}
        placeholder={pick('Re-enter', 'पुनः दर्ज करें')}
        value={typed.confirmation}
        onChangeText={(confirmation) => onType({ confirmation })}
        onSubmitEditing={() => onSubmit()}
      />
    </View>
  );
}
