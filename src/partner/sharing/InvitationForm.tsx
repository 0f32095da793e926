/*
 * Draws the form with which she invites a partner: address, optional name, relationship and one
 * switch for each kind of shared data. No input is held here. Each edit goes as a small patch to
 * changeForm or as a switch change to switches.set, and the new values come back through actions
 * on the next render. Nothing is sent until the button at the foot calls actions.invite, while the
 * switches also serve partners who are already linked.
 */
import { Mail, Send } from 'lucide-react-native';
import { Fragment } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Divider } from '@/ui/display/Divider';
import { Notice } from '@/ui/display/Notice';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { Text } from '@/ui/text/Text';
import { CardTitle } from '../pieces';
import { isOn, PREGNANCY_IS_SHARED, SHARING_SWITCHES } from './switches';
import type { TrackerActions } from './useTrackerActions';

/**
 * Each word is both the chip's label and the value stored in form.relationship, and the chips
 * compare the two with ===. They are therefore the same in both languages; a translated label
 * would need a separate stored value, or the selected chip would be lost when the language
 * changes.
 */
const RELATIONSHIPS = ['Spouse', 'Husband', 'Partner', 'Fiancé'];

export function InvitationForm({ actions }: { actions: TrackerActions }) {
  const { form, changeForm, switches } = actions;
  const { pick, language } = useLanguage();
  // Used for the idle and the busy state alike, so the button's wording does not change while an
  // invitation is on its way.
  const sendLabel = pick('Send Partner Invitation', 'ईमेल निमंत्रण भेजें');
  // Spread over a ToggleRow after its own subtitle, so these two props win; for a switch outside
  // stillOn the spread value is false and adds nothing. It is built up here because useTone is a
  // hook and may not be called conditionally inside the map below.
  const notYetOff = {
    subtitle: pick('Still on until you tap "Sync"', '"सिंक" दबाने तक चालू रहेगा'),
    subtitleColor: useTone('destructive').text,
  };

  // The rows show the settings as she has them now, which can differ from what her partners still
  // have: a switch in stillOn shows as off and yet carries the warning subtitle. Keys use the
  // English title, so a change of language keeps the rows mounted. The pregnancy notice follows
  // the switch at once, before anything is sent.
  return (
    <PanelCard className="gap-4">
      <CardTitle icon={Mail} title={pick('Invite Your Partner', 'साथी को आमंत्रित करें')}>
        <Button
          size="sm"
          variant="link"
          label={pick('Cancel', 'रद्द करें')}
          onPress={() => changeForm({ isOpen: false })}
        />
      </CardTitle>
      <Field
        label={pick("Partner's Email Address *", 'साथी का ईमेल पता *')}
        placeholder={pick("Enter partner's email", 'साथी का ईमेल दर्ज करें')}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        value={form.email}
        onChangeText={(email) => changeForm({ email })}
      />
      <Field
        label={pick("Partner's Name (Optional)", 'साथी का नाम (वैकल्पिक)')}
        placeholder={pick('Name (optional)', 'साथी का नाम दर्ज करें')}
        autoCapitalize="words"
        value={form.name}
        onChangeText={(name) => changeForm({ name })}
      />
      <View className="gap-2">
        <SectionTitle className="px-0">{pick('Relationship', 'रिश्ता')}</SectionTitle>
        <View className="flex-row flex-wrap gap-2">
          {RELATIONSHIPS.map((relationship) => (
            <Chip
              key={relationship}
              size="sm"
              label={relationship}
              selected={relationship === form.relationship}
              onPress={() => changeForm({ relationship })}
            />
          ))}
        </View>
      </View>
      <View>
        <SectionTitle className="px-0">{pick('Sharing Permissions', 'आप क्या साझा करना चाहती हैं?')}</SectionTitle>
        {SHARING_SWITCHES.map((one, index) => (
          <Fragment key={one.title.en}>
            {index > 0 && <Divider />}
            <ToggleRow
              title={one.title[language]}
              subtitle={one.subtitle[language]}
              {...(switches.stillOn.includes(one) && notYetOff)}
              value={isOn(one, switches.settings)}
              onValueChange={(value) => switches.set(one, value)}
            />
          </Fragment>
        ))}
        <Text className="mt-1 rounded-xl bg-secondary px-3 py-2 text-xs leading-[18px]">
          {pick(
            '"Sync" above applies these switches to partners you have already invited. An invitation or a summary first turns off for them what is off here.',
            'ऊपर का "सिंक" बटन ये विकल्प पहले से आमंत्रित साथियों पर लागू करता है। निमंत्रण या सारांश भेजने पर, यहाँ जो बंद है वह पहले उनके लिए भी बंद हो जाता है।',
          )}
        </Text>
      </View>
      {switches.settings.share_pregnancy && <Notice message={PREGNANCY_IS_SHARED[language]} />}
      <Button
        size="lg"
        icon={Send}
        label={sendLabel}
        busy={actions.isInviting}
        busyLabel={sendLabel}
        onPress={actions.invite}
      />
    </PanelCard>
  );
}
