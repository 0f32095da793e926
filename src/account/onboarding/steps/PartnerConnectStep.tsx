/*
 * Lets her link to a partner by accepting a waiting invitation or by typing a code; both end in
 * handleAcceptPartnerFromOnboarding. Below that is a way on without linking, which depends on the
 * mode chosen earlier: the partner home if that was partner mode, otherwise her own tracking.
 * form.partnerBusy is shared, so the connect button and the Accept buttons show as busy together.
 */
import { HeartHandshake } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { PartnerConnection } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/text/Text';
import { useOnboarding } from '../flow';
import { finishInMode, handleAcceptPartnerFromOnboarding } from '../partnerRoad';
import { OwnTrackingButton, StepButton } from '../parts/buttons';
import { Fields } from '../parts/Fields';
import { StepIntro } from '../parts/texts';

export function PartnerConnectStep() {
  const { form, flow } = useOnboarding();
  const { t, pick } = useLanguage();
  const connect = () => handleAcceptPartnerFromOnboarding(flow, form.partnerInviteCode);
  // Finishes in partner mode without any code; the message tells her that a link can be added
  // later.
  const linkLater = () =>
    finishInMode(
      flow,
      'partner',
      pick('Partner Companion Mode is active!', 'पार्टनर होम खुल गया है। आमंत्रण कोड मिलते ही जोड़ें!'),
    );

  // Without a partnerState no invitations are listed, and the code field is what remains. A code
  // made only of spaces counts as none and keeps the connect button disabled.
  return (
    <>
      <StepIntro icon={HeartHandshake} title={t('partnerMode.notLinkedTitle')} text={t('partnerMode.notLinkedDesc')} />
      {form.partnerState?.pendingIncoming.map((link) => (
        <Invitation key={link.id} link={link} />
      ))}
      <Fields fieldIds={['partner-connect-code']} onSubmit={connect} />
      <View className="gap-3">
        <StepButton
          label={pick('Connect & Open Partner View', 'कोड से जुड़ें और खोलें')}
          busy={form.partnerBusy}
          disabled={!form.partnerInviteCode.trim()}
          onPress={connect}
        />
        {form.selectedAppMode === 'partner' ? (
          <StepButton
            variant="outline"
            label={pick('Link Later — Open Partner Home', 'बाद में जोड़ें — पार्टनर होम खोलें')}
            onPress={linkLater}
          />
        ) : (
          <OwnTrackingButton />
        )}
      </View>
    </>
  );
}

/**
 * Accepting passes this link's own code straight to the handler and does not touch
 * form.partnerInviteCode, so whatever she has typed in the field stays there. The title is the
 * first non-empty one of tracker name, email and a general wording.
 */
function Invitation({ link }: { link: PartnerConnection }) {
  const { form, flow } = useOnboarding();
  const { colors } = useTheme();
  const { pick } = useLanguage();
  // Keeps "null" or "undefined" out of the label when the link carries no code.
  const code = link.invite_code ?? '';
  return (
    <View className="flex-row items-center gap-2 rounded-2xl p-3" style={{ backgroundColor: colors.primaryLight }}>
      <View className="flex-1">
        <Text bold numberOfLines={1}>
          {link.tracker_name || link.partner_email || pick('Partner Invitation', 'पार्टनर आमंत्रण')}
        </Text>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          className="text-xs leading-[18px]"
          style={{ color: colors.textSecondary }}
        >
          {pick(`Invite Code: ${code}`, `कोड: ${code}`)}
        </Text>
      </View>
      <Button
        size="sm"
        label={pick('Accept', 'जुड़ें')}
        busy={form.partnerBusy}
        onPress={() => handleAcceptPartnerFromOnboarding(flow, code)}
      />
    </View>
  );
}
