import { Mail, TriangleAlert } from 'lucide-react-native';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Field, RevealButton } from '@/ui/controls/Field';
import { Notice } from '@/ui/display/Notice';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { useKeyboardMetrics } from '@/ui/page/useKeyboardMetrics';
import { FieldLabel } from '@/ui/text/FieldLabel';
import { CodeInput } from '../entry/CodeInput';
import { useFieldChain } from '../entry/typing';
import { OTHER_ACCOUNT } from '../signOut/texts';
import { type FieldSpec, type FormMode, VIEWS } from './formTable';
import type { AccountFormsState } from './useAccountForms';

const TAB_NAMES = { login: { en: 'Log In', hi: 'लॉगिन' }, register: { en: 'Create Account', hi: 'नया खाता' } };

/** The page needs a moment to shrink above the keyboard. */
const SHRINK_MS = 150;

type FormsProps = {
  forms: AccountFormsState;
  /** Called when she types in the last field: the button below it is to be scrolled above the keyboard. */
  onRevealButton?: () => void;
};

/** Signing in, registering and resetting the password, one view at a time. */
export function AccountForms({ forms, onRevealButton }: FormsProps) {
  const { host, form, isBusy, change, submit } = forms;
  const { mode } = form;
  const { language, pick } = useLanguage();
  const show = (next: FormMode) => change({ mode: next, error: '' });
  const button = host.buttons[mode][language];

  return (
    <View className="gap-4">
      {(host.isReduced || mode === 'login' || mode === 'register') && (
        <SettingsSegmentedTabs
          tabs={host.tabs.map((key) => ({ key, label: TAB_NAMES[key][language], share: key === 'register' ? 1.4 : 1 }))}
          activeTab={mode === 'login' ? 'login' : 'register'}
          onSelect={show}
        />
      )}
      {(mode === 'otp' || mode === 'reset_otp') && <Notice icon={Mail} message={form.info} />}
      <Fields key={mode} forms={forms} onRevealButton={onRevealButton} />
      {form.error ? <Notice tone="destructive" message={form.error} /> : null}
      <Button size="lg" label={button} busy={isBusy} busyLabel={button} onPress={submit} />
      {mode === 'otp' && (
        <View className={`-my-2 flex-row ${host.isReduced ? 'justify-center' : 'justify-between'}`}>
          {!host.isReduced && (
            <Button
              variant="link"
              className="min-w-11"
              label={pick('Back', 'वापस')}
              onPress={() => change({ mode: 'register' })}
            />
          )}
          <Button
            variant="link"
            label={pick('Resend Code', 'कोड पुनः भेजें')}
            disabled={isBusy}
            onPress={forms.handleResendOtp}
          />
        </View>
      )}
      {(mode === 'forgot' || mode === 'reset_otp') && (
        <Button
          variant="link"
          className="-my-2 self-center"
          label={pick('Back to Log In', 'लॉगिन पर वापस जाएँ')}
          onPress={() => show('login')}
        />
      )}
      <MiravelDialog
        visible={form.formerOwner !== undefined}
        onClose={() => change({ formerOwner: undefined })}
        destructive
        icon={TriangleAlert}
        title={OTHER_ACCOUNT.title[language]}
        description={OTHER_ACCOUNT.warning(form.formerOwner)[language]}
        confirmLabel={OTHER_ACCOUNT.confirm[language]}
        onConfirm={forms.agreeToErase}
      />
    </View>
  );
}

function Fields({ forms: { host, form, change, submit }, onRevealButton }: FormsProps) {
  const { language } = useLanguage();
  const { fields } = VIEWS[form.mode];
  const chain = useFieldChain(
    fields.map(({ boundTo }) => boundTo),
    submit,
  );
  const { isKeyboardVisible } = useKeyboardMetrics();
  const [isInLastField, setInLastField] = useState(false);
  const revealButton = useEffectEvent(() => onRevealButton?.());
  useEffect(() => {
    if (!isKeyboardVisible || !isInLastField) return;
    const timer = setTimeout(() => revealButton(), SHRINK_MS);
    return () => clearTimeout(timer);
  }, [isKeyboardVisible, isInLastField]);

  const eye = (
    <RevealButton isRevealed={form.showsPasswords} onPress={() => change({ showsPasswords: !form.showsPasswords })} />
  );

  const onRightLabelPress = host.isReduced ? undefined : () => change({ mode: 'forgot', error: '' });

  function renderField({ boundTo, label, rightLabel, placeholder, icon, isPassword, entry }: FieldSpec) {
    const input = {
      ...entry,
      ...chain(boundTo),
      accessibilityLabel: label[language],
      placeholder: placeholder[language],
      value: form[boundTo],
      onFocus: () => setInLastField(boundTo === fields.at(-1)?.boundTo),
      onChangeText: (text: string) => change({ [boundTo]: text, error: '' }),
    };
    return (
      <View key={boundTo} className="gap-1.5">
        <View className="flex-row items-center justify-between gap-3">
          <FieldLabel className="shrink">{label[language]}</FieldLabel>
          {rightLabel && onRightLabelPress && (
            <Button
              variant="link"
              size="sm"
              className="-my-2"
              label={rightLabel[language]}
              onPress={onRightLabelPress}
            />
          )}
        </View>
        {boundTo === 'code' ? (
          <CodeInput {...input} />
        ) : (
          <Field
            {...input}
            icon={icon}
            secureTextEntry={isPassword && !form.showsPasswords}
            trailing={isPassword && eye}
          />
        )}
      </View>
    );
  }

  return <View className="gap-3.5">{fields.map(renderField)}</View>;
}
