/*
 * Holds the form behind "Edit Profile", from the first values to the stored ones. The values she
 * types live in `useForm`, and the values at mounting stay in `first`, which serves both to tell
 * whether she has unsaved changes and to save just the difference. Saving runs through `submit`:
 * the check comes first, then the write, then closing and the toast. Leaving by any way of the
 * frame goes through `useLeaving`, which may raise the discard dialog.
 */
import { Check, UserPen } from 'lucide-react-native';
import { useState } from 'react';
import { todayKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { changedFields } from '@/security/forms/changedFields';
import { FieldInput } from '@/security/forms/FieldInput';
import { type Refusal, useForm } from '@/security/forms/useForm';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { Haptics } from '@/ui/motion/haptics';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import type { Toast } from '@/ui/overlays/useToast';
import { AvatarChoice } from './AvatarChoice';
import { BirthDateField } from './BirthDateField';
import { type ProfileDetails, type ProfileMessages, validateProfileForm } from './profileRules';
import { ProfileService } from './profileService';
import type { ShownProfile } from './useShownProfile';

type EditProfileSheetProps = { visible: boolean; shown: ShownProfile; toast: Toast; onClose: () => void };

export function EditProfileSheet({ visible, shown, toast, onClose }: EditProfileSheetProps) {
  const { pick, language } = useLanguage();
  // State without a setter freezes the values of the first render. A sync that changes `shown`
  // while she types therefore doesn't shift what her changes are compared with; starting afresh
  // takes a new mount.
  const [first] = useState<ProfileDetails>(shown);
  const { values, type, submit, isBusy } = useForm(first);
  const [messages, setMessages] = useState<ProfileMessages>({});
  // A hidden sheet counts as having nothing to lose, even though its typed values are still there
  // after a save.
  const hasUnsaved = () => visible && Object.keys(changedFields(first, values)).length > 0;
  const [close, discarding] = useLeaving(hasUnsaved, onClose);

  // Typing takes away the message of this one field and leaves the other, so an old complaint
  // doesn't stand over text she is already correcting.
  function typeInto(field: keyof ProfileMessages, text: string) {
    type({ [field]: text });
    setMessages({ ...messages, [field]: undefined });
  }

  async function handlePickProfilePhoto() {
    const avatarUri = await ProfileService.pickPhoto().catch(() =>
      toast.error(pick('Could not select photo', 'फ़ोटो चुनने में समस्या आई')),
    );
    // When picking fails or yields no URI, the avatar in the form stays as it was. A picked one is
    // merely a form value until she saves.
    if (avatarUri) type({ avatarUri });
  }

  async function handleSaveProfile(): Promise<Refusal> {
    const found = validateProfileForm(values, todayKey());
    setMessages(found);
    // Both messages are set above, so both fields can show their error, but just one goes back as
    // the refusal, the name before the date. Returning here keeps the write from happening.
    if (found.name || found.birthDate) return found.name ?? found.birthDate;
    // The frame's own haptic is turned off with `confirmHaptic`, so the tap is felt here, once the
    // values have passed.
    Haptics.medium();
    // Passing `first` along limits the write to the fields that differ from it. If the write
    // throws, the lines below don't run: the sheet stays open with her values, and the second
    // callback of `submit` shows the error.
    await ProfileService.saveDetails(values, first);
    // This calls the parent's `onClose` and not the guarded `close`, as the values still differ
    // from `first` and would bring up the discard question.
    onClose();
    toast.success(pick('Profile updated', 'प्रोफ़ाइल अपडेट हुई'));
  }

  return (
    <>
      <SheetFrame
        visible={visible}
        onClose={close}
        icon={UserPen}
        title={pick('Edit Profile', 'बुनियादी विवरण बदलें')}
        confirmLabel={pick('Save', 'सहेजें')}
        confirmIcon={Check}
        confirmHaptic="none"
        busy={isBusy}
        onConfirm={() =>
          submit(handleSaveProfile, () => toast.error(pick('Failed to save profile', 'प्रोफ़ाइल सहेजने में विफल')))
        }
      >
        <AvatarChoice
          name={values.name}
          email={shown.email}
          avatarUri={values.avatarUri}
          onChoose={(avatarUri) => type({ avatarUri })}
          onPickPhoto={handlePickProfilePhoto}
        />
        <FieldInput
          label={pick('Full Name', 'नाम')}
          placeholder={pick('Enter name', 'नाम दर्ज करें')}
          autoCapitalize="words"
          value={values.name}
          error={messages.name?.[language]}
          onChangeText={(text) => typeInto('name', text)}
        />
        <FieldInput
          label={pick('Nickname', 'निकनेम (वैकल्पिक)')}
          placeholder={pick('Optional', 'निकनेम')}
          value={values.nickname}
          onChangeText={(nickname) => type({ nickname })}
        />
        <BirthDateField
          value={values.birthDate}
          error={messages.birthDate?.[language]}
          onChange={(text) => typeInto('birthDate', text)}
        />
      </SheetFrame>
      <DiscardDialog {...discarding} />
    </>
  );
}
