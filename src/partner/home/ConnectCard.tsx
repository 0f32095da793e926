import { HeartHandshake, Link } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { messageOf } from '@/api/apiError';
import { apiService } from '@/api/apiService';
import { runServerAction } from '@/api/runServerAction';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { PartnerConnection } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Haptics } from '@/ui/motion/haptics';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { inviteCodeIn } from '../inviteCode';
import { CodeField, PromptCard } from '../pieces';

type ConnectCardProps = { invitations: PartnerConnection[]; reload: () => Promise<void> };

export function ConnectCard({ invitations, reload }: ConnectCardProps) {
  const { t, pick } = useLanguage();
  const popup = useCustomPopup();
  const [entry, setEntry] = useState('');
  const [isAccepting, runAcceptance] = useOneAtATime();

  async function celebrate() {
    setEntry('');
    Haptics.celebrate();
    await reload();
    popup.show({
      type: 'success',
      title: pick('Connected with Partner!', 'पार्टनर से जुड़ गए!'),
      message: pick(
        'You are now viewing live updates shared by your partner.',
        'अब आप अपनी साथी का साझा चक्र लाइव देख सकते हैं।',
      ),
    });
  }

  function reportFailure(failure: unknown) {
    Haptics.error();
    const message = messageOf(failure) || pick('Invalid or expired invite code.', 'अमान्य या समाप्त आमंत्रण कोड।');
    popup.alert(pick('Connection Failed', 'कनेक्ट नहीं हो सका'), message, 'error');
    // She may have taken it back.
    return reload();
  }

  function handleAcceptInvite(text = '') {
    const code = inviteCodeIn(text);
    if (!code) {
      const message = pick('Please enter a valid partner invite code.', 'कृपया वैध आमंत्रण कोड दर्ज करें।');
      return popup.alert(pick('Code Required', 'कोड आवश्यक'), message, 'warning');
    }
    void runAcceptance(() =>
      runServerAction(() => apiService.acceptPartnerInvite(code)).then(celebrate, reportFailure),
    );
  }

  const acceptLabel = pick('Accept', 'स्वीकार करें');
  const connectLabel = pick('Connect Now', 'पार्टनर से जुड़ें');
  return (
    <PromptCard icon={HeartHandshake} title={t('partnerMode.notLinkedTitle')} message={t('partnerMode.notLinkedDesc')}>
      {invitations.length > 0 && (
        <View className="gap-2">
          <SectionTitle>{pick('Pending Invitations', 'लंबित आमंत्रण')}</SectionTitle>
          {invitations.map(({ id, tracker_name, partner_email, invite_code = '' }) => (
            <View key={id} className="flex-row items-center gap-3 rounded-2xl bg-secondary p-3">
              <View className="min-w-0 flex-1">
                <Text numberOfLines={1} className="text-sm font-bold">
                  {tracker_name || partner_email || pick('Partner', 'पार्टनर')}
                </Text>
                <Text className="text-xs leading-[18px] text-muted-foreground">
                  {pick(`Code: ${invite_code}`, `कोड: ${invite_code}`)}
                </Text>
              </View>
              <Button
                size="sm"
                label={acceptLabel}
                busy={isAccepting}
                busyLabel={acceptLabel}
                onPress={() => handleAcceptInvite(invite_code)}
              />
            </View>
          ))}
        </View>
      )}
      <CodeField
        icon={Link}
        value={entry}
        maxLength={12}
        onChangeText={setEntry}
        onSubmitEditing={() => handleAcceptInvite(entry)}
      />
      <Button
        size="lg"
        label={connectLabel}
        disabled={!entry.trim()}
        busy={isAccepting}
        busyLabel={connectLabel}
        onPress={() => handleAcceptInvite(entry)}
      />
    </PromptCard>
  );
}
