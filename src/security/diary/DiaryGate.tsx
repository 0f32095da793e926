import { KeyRound, LockKeyhole } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { SecuritySettings } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import type { Toast } from '@/ui/overlays/useToast';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { useForm } from '../forms/useForm';
import { STORE_TROUBLE } from '../lock/lockRules';
import { ForgottenPassword } from '../passwords/ForgottenPassword';
import { PasswordForm } from '../passwords/PasswordForm';
import { SHORTEST_PASSWORD, savedQuestionOf } from '../passwords/passwordRules';
import { PasswordService } from '../passwords/passwordService';

type DiaryGateProps = {
  settings: SecuritySettings;
  toast: Toast;
  onUnlocked: (passwords: string[]) => Promise<void>;
  onReset: () => Promise<void>;
};

/** Asks for the diary password, or for a first one. */
export function DiaryGate({ settings, toast, onUnlocked, onReset }: DiaryGateProps) {
  const { t, pick, language } = useLanguage();
  const { values, type, submit, isBusy } = useForm({ password: '' });
  const hasPassword = Boolean(settings.passwordHash);
  const question = savedQuestionOf(settings);

  async function handleUnlockVault(): Promise<undefined> {
    if (values.password.length < SHORTEST_PASSWORD) {
      return void toast.error(
        pick('Vault password must be at least 4 characters.', 'वॉल्ट पासवर्ड कम से कम 4 अक्षरों का होना चाहिए।'),
      );
    }
    const passwords = await PasswordService.unlock(values.password);
    if (!passwords) return void toast.error(pick('Incorrect app security password.', 'गलत सुरक्षा पासवर्ड।'));
    await onUnlocked(passwords);
    toast.success(pick('Vault Unlocked!', 'वॉल्ट अनलॉक हो गया!'));
  }

  const unlock = () => submit(handleUnlockVault, () => toast.error(STORE_TROUBLE[language]));

  return (
    <Animated3DEntrance containerStyle={{ width: '100%', maxWidth: 460, alignSelf: 'center', marginTop: 16 }}>
      <Card className="gap-4 rounded-[28px] px-4 pb-5 pt-8">
        <View className="items-center gap-1 pb-2">
          <IconTile icon={LockKeyhole} size={72} className="mb-3" />
          <Heading className="text-center font-extrabold">{t('diary.title')}</Heading>
          <InfoParagraph className="max-w-72 text-center">
            {hasPassword
              ? pick(
                  'Enter your vault password to unlock private notes.',
                  'अपने निजी नोट्स अनलॉक करने के लिए पासवर्ड दर्ज करें।',
                )
              : pick('Choose a password to lock your private notes.', 'अपने निजी नोट्स को लॉक करने के लिए एक पासवर्ड चुनें।')}
          </InfoParagraph>
        </View>
        {hasPassword ? (
          <>
            <Field
              secureTextEntry
              placeholder={pick('Enter Vault Password', 'वॉल्ट पासवर्ड दर्ज करें')}
              returnKeyType="go"
              value={values.password}
              onChangeText={(password) => type({ password })}
              onSubmitEditing={unlock}
            />
            <Button
              label={pick('Unlock Vault', 'वॉल्ट अनलॉक करें')}
              icon={KeyRound}
              size="lg"
              haptic="none"
              busy={isBusy}
              onPress={unlock}
            />
            {question && <ForgottenPassword question={question} toast={toast} onSaved={onReset} />}
          </>
        ) : (
          <>
            {!question && (
              <Notice
                tone="warning"
                message={pick(
                  'Only a recovery question brings your notes back when you forget this password. You have saved none yet.',
                  'पासवर्ड भूलने पर आपके नोट्स सिर्फ़ सुरक्षा प्रश्न से वापस मिलते हैं। आपने अभी कोई प्रश्न नहीं सहेजा है।',
                )}
              />
            )}
            <PasswordForm settings={settings} toast={toast} onSaved={(password) => onUnlocked([password])} />
          </>
        )}
      </Card>
    </Animated3DEntrance>
  );
}
