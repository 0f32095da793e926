import { Ticket } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { messageOf } from '@/api/apiError';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { Touchable } from '@/ui/controls/Touchable';
import { Card } from '@/ui/display/Card';
import { RowLabel } from '@/ui/display/RowLabel';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { useTone } from '@/ui/look/tones';
import { Haptics } from '@/ui/motion/haptics';
import { MiravelBottomSheet } from '@/ui/overlays/MiravelBottomSheet';
import { useToast } from '@/ui/overlays/useToast';
import { Label } from '@/ui/text/Label';
import { MIN_REFERRAL_CODE_LENGTH } from '../referralCode';
import { RewardService } from '../rewardService';

const MAX_CODE_LENGTH = 24;

export function FriendsCodeRow({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  const { text, border } = useTone();
  return (
    <Touchable onPress={onPress}>
      <Card className="flex-row flex-wrap items-center justify-end gap-2 rounded-3xl" style={{ borderColor: border }}>
        <View className="min-w-[220px] flex-1 flex-row">
          <RowLabel
            icon={Ticket}
            title={pick('Have a friend’s invite code?', 'क्या किसी मित्र ने आमंत्रित किया?')}
            subtitle={pick('Tap to enter and claim welcome bonus', 'कोड दर्ज करने के लिए यहाँ टैप करें')}
          />
        </View>
        <Label className="text-[13px] font-bold" style={{ color: text }}>
          {pick('Enter Code →', 'कोड दर्ज करें →')}
        </Label>
      </Card>
    </Touchable>
  );
}

type FriendsCodeSheetProps = {
  visible: boolean;
  code: string;
  onChangeCode: (code: string) => void;
  onApplied: () => Promise<void>;
  onFailed: () => void;
  onClose: () => void;
};

export function FriendsCodeSheet({ visible, code, onChangeCode, onApplied, onFailed, onClose }: FriendsCodeSheetProps) {
  const { pick } = useLanguage();
  const toast = useToast();
  const [isApplying, run] = useOneAtATime();
  const [error, setError] = useState<string>();
  const title = pick('Enter Referral Code', 'रेफरल कोड दर्ज करें');

  async function apply() {
    if (code.trim().length < MIN_REFERRAL_CODE_LENGTH) {
      return toast.warning(pick('Enter a valid referral code.', 'मान्य रेफरल कोड दर्ज करें'));
    }
    setError(undefined);
    await RewardService.applyReferralCode(code.trim()).then(onApplied, (failure) => {
      Haptics.error();
      setError(messageOf(failure) || pick('Unable to apply code.', 'कोड लागू नहीं हो सका।'));
      onFailed();
    });
  }

  const handleApplyCode = () => run(apply);

  function close() {
    // A refusal would have no sheet left to be seen in.
    if (isApplying) return;
    setError(undefined);
    toast.hide();
    onClose();
  }

  return (
    <MiravelBottomSheet
      visible={visible}
      onClose={close}
      onRequestClose={close}
      title={title}
      subtitle={pick('Enter an invitation code from an existing member.', 'अपने मित्र से प्राप्त आमंत्रण कोड यहाँ दर्ज करें।')}
      wrapsHeader
      errorMessage={error}
      toast={toast}
    >
      <Field
        accessibilityLabel={title}
        icon={Ticket}
        placeholder="K7M2Q9XA"
        autoCapitalize="characters"
        autoCorrect={false}
        maxLength={MAX_CODE_LENGTH}
        returnKeyType="done"
        inputClassName="tracking-widest"
        value={code}
        onChangeText={(typed) => onChangeCode(typed.toUpperCase())}
        onSubmitEditing={handleApplyCode}
      />
      <Button
        label={pick('Apply Referral Code', 'कोड लागू करें')}
        size="lg"
        busy={isApplying}
        busyLabel={pick('Applying...', 'लागू हो रहा है...')}
        onPress={handleApplyCode}
      />
    </MiravelBottomSheet>
  );
}
