import { Check, MessageSquare, Search, Share2, ShieldCheck, Smartphone, Users } from 'lucide-react-native';
import { useDeferredValue, useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { contacts as addressBook } from '@/platform/contacts';
import { useResponsiveLayout } from '@/theme/responsive';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { Avatar } from '@/ui/display/Avatar';
import { Divider } from '@/ui/display/Divider';
import { EmptyState } from '@/ui/display/EmptyState';
import { Notice } from '@/ui/display/Notice';
import { Spinner } from '@/ui/display/Spinner';
import { MiravelBottomSheet } from '@/ui/overlays/MiravelBottomSheet';
import { useKeyboardReach } from '@/ui/page/useKeyboardMetrics';
import { Caption } from '@/ui/text/Caption';
import { Text } from '@/ui/text/Text';
import type { DeviceContact } from '../contactInviteService';
import type { ContactInvites } from './useContactInvites';

function contactsMatching(search: string, contacts: DeviceContact[]): DeviceContact[] {
  const wanted = search.trim().toLowerCase();
  if (!wanted) return contacts;
  return contacts.filter(
    ({ name, phoneNumber }) => name.toLowerCase().includes(wanted) || phoneNumber.replace(/\D/g, '').includes(wanted),
  );
}

export function ContactsSheet({ invites, onShare }: { invites: ContactInvites; onShare: () => void }) {
  const { pick } = useLanguage();
  const { height } = useWindowDimensions();
  const isTyping = useKeyboardReach() > 0;
  const [search, setSearch] = useState('');
  const settledSearch = useDeferredValue(search);
  const sheet = {
    visible: invites.isOpen,
    onClose: invites.close,
    title: pick('Invite from Contacts', 'संपर्कों को आमंत्रित करें'),
    wrapsHeader: true,
  };

  function shareInstead() {
    invites.close();
    onShare();
  }

  if (!addressBook.isAvailable) {
    return (
      <MiravelBottomSheet {...sheet}>
        <EmptyState
          icon={Smartphone}
          title={pick('Contacts need the phone app', 'संपर्कों के लिए फोन ऐप चाहिए')}
          message={pick(
            "A browser can't open your address book. You can share your link instead.",
            'ब्राउज़र आपकी संपर्क सूची नहीं खोल सकता। इसके बदले अपना लिंक शेयर करें।',
          )}
          className="py-3"
        />
        <Button label={pick('Share Link', 'लिंक शेयर करें')} icon={Share2} size="lg" onPress={shareInstead} />
      </MiravelBottomSheet>
    );
  }

  return (
    <MiravelBottomSheet
      {...sheet}
      subtitle={pick(
        'Select a friend to open a pre-filled SMS invite on your phone.',
        'किसी मित्र को चुनें और SMS द्वारा आमंत्रण भेजें।',
      )}
      toast={invites.toast}
      scrollable={false}
      // As tall as it may be, so that the field doesn't move while the search shortens the list.
      style={{ height }}
      contentContainerStyle={{ flex: 1, paddingBottom: 0 }}
    >
      {/* Above the keyboard the room belongs to the list. */}
      {!isTyping && (
        <Notice
          tone="success"
          icon={ShieldCheck}
          message={pick(
            'Contacts are read strictly on-device and never stored on any server.',
            'यह सूची केवल आपके फोन पर पढ़ी जाती है और कभी भी सर्वर पर अपलोड नहीं होती।',
          )}
        />
      )}
      <Field
        icon={Search}
        placeholder={pick('Search name or number...', 'नाम या नंबर से खोजें...')}
        returnKeyType="search"
        autoCorrect={false}
        value={search}
        onChangeText={setSearch}
      />
      <ContactList invites={invites} search={settledSearch} />
    </MiravelBottomSheet>
  );
}

function ContactList({ invites, search }: { invites: ContactInvites; search: string }) {
  const { pick } = useLanguage();
  const { isLoading, contacts, invitedNumbers, handleInviteContact } = invites;
  if (isLoading) {
    return (
      <View className="items-center gap-3 py-10">
        <Spinner size="large" />
        <Caption className="text-sm">{pick('Loading contacts...', 'संपर्क लोड हो रहे हैं...')}</Caption>
      </View>
    );
  }
  return (
    <FlatList
      data={contactsMatching(search, contacts)}
      extraData={invitedNumbers}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <ContactRow
          contact={item}
          isInvited={invitedNumbers.includes(item.phoneNumber)}
          onInvite={handleInviteContact}
        />
      )}
      ItemSeparatorComponent={Rule}
      ListEmptyComponent={<EmptyState icon={Users} title={pick('No contacts found.', 'कोई संपर्क नहीं मिला।')} />}
      windowSize={7}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    />
  );
}

const Rule = () => <Divider />;

type ContactRowProps = { contact: DeviceContact; isInvited: boolean; onInvite: (contact: DeviceContact) => void };

function ContactRow({ contact, isInvited, onInvite }: ContactRowProps) {
  const { pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const mark = isInvited ? Check : MessageSquare;
  const label = isInvited ? pick('Invited', 'भेजा गया') : pick('Invite', 'SMS भेजें');
  return (
    <View className="flex-row items-center gap-2.5 py-2.5">
      <Avatar fallback={contact.initials} size={isSmallPhone ? 32 : 40} />
      <View className="flex-1">
        <Text numberOfLines={1} className="text-sm font-semibold">
          {contact.name}
        </Text>
        <Caption numberOfLines={1}>{contact.phoneNumber}</Caption>
      </View>
      <Button
        label={label}
        accessibilityLabel={`${label}: ${contact.name}, ${contact.phoneNumber}`}
        icon={isSmallPhone ? undefined : mark}
        tone={isInvited ? 'success' : 'accent'}
        variant="soft"
        size="sm"
        onPress={() => onInvite(contact)}
      />
    </View>
  );
}
