/*
 * Lays out her own side of sharing: the sync button, the invitation form or the row that opens it,
 * the email summary and a card per linked partner. The state and the requests belong to the
 * actions object passed in, which is why an open form or a running request outlasts this section
 * when another tab is shown. RemainingLinks is the reduced variant, with the same heading and
 * cards but nothing that sends.
 */
import { ChevronRight, Heart, Mail, RefreshCw, Send } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { PartnerConnection, ServerId } from '@/storage/types';
import { useAccent } from '@/theme/useAccent';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { EmptyState } from '@/ui/display/EmptyState';
import { PanelCard } from '@/ui/display/PanelCard';
import { RowLabel } from '@/ui/display/RowLabel';
import { Spinner } from '@/ui/display/Spinner';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { InvitationForm } from './InvitationForm';
import { LinkCard } from './LinkCard';
import { NO_PARTNER_YET, type TrackerActions } from './useTrackerActions';

type TrackerSectionProps = {
  links: PartnerConnection[];
  /** That there are none is not known. */
  isUnchecked: boolean;
  /**
   * Handed on to each LinkCard, where it chooses between the two pregnancy lines.
   */
  isPregnancyPrivate?: boolean;
  actions: TrackerActions;
  /**
   * Called with the link's id and the name its card displays; the section itself removes nothing
   * and waits for a new links list.
   */
  onDisconnect: (id: ServerId, name: string) => void;
};

/**
 * The class name is needed only beside the sync button, where flex-1 lets the heading take the
 * remaining width.
 */
function LinksHeading({ className }: { className?: string }) {
  const { pick } = useLanguage();
  return (
    <View className={className}>
      <Heading size="md" className="font-extrabold">
        {pick('Connected Partners', 'चक्र केयर पार्टनर्स')}
      </Heading>
      <Text className="text-xs leading-[18px] text-muted-foreground">
        {pick('People who can see your shared dates', 'जो आपकी साझा तारीखें देख सकते हैं')}
      </Text>
    </View>
  );
}

/** In Partner Mode she sends nothing, but those whom she has linked keep what she last shared. */
export function RemainingLinks({ links, onDisconnect }: Pick<TrackerSectionProps, 'links' | 'onDisconnect'>) {
  // No isPregnancyPrivate is passed, so a link with the pregnancy permission shows the
  // PREGNANCY_IS_SHARED line here. The cards also appear without the entrance animation.
  return (
    <>
      <LinksHeading />
      {links.map((link) => (
        <LinkCard key={link.id} link={link} onDisconnect={onDisconnect} />
      ))}
    </>
  );
}

/**
 * Expects links already filtered by the caller, as the empty state and the sync button's look
 * depend on the list's length.
 */
export function TrackerSection({ links, isUnchecked, isPregnancyPrivate, actions, onDisconnect }: TrackerSectionProps) {
  const { pick, language } = useLanguage();
  const { accent } = useAccent();
  // Serves as label and busyLabel, so the word stays the same during a sync.
  const syncLabel = pick('Sync', 'सिंक');

  // The sync button turns primary only if switches are unsent and there is a partner to apply them
  // to; with no links it stays outlined but can still be pressed. The summary row is disabled
  // while isMailing, which stops a second tap from sending twice, and a spinner replaces its icon.
  // Cards enter 40 ms apart: the first at 0, the second at 40, the third at 80. The empty state
  // needs isUnchecked to be false, since an empty list may otherwise just mean that the links
  // could not be checked.
  return (
    <>
      <View className="flex-row items-center gap-3">
        <LinksHeading className="flex-1" />
        <Button
          size="sm"
          variant={actions.switches.hasUnsent && links.length > 0 ? 'primary' : 'outline'}
          icon={RefreshCw}
          label={syncLabel}
          busy={actions.isSyncing}
          busyLabel={syncLabel}
          onPress={actions.sync}
        />
      </View>
      {actions.form.isOpen ? (
        <InvitationForm actions={actions} />
      ) : (
        <Touchable onPress={() => actions.changeForm({ isOpen: true })}>
          <PanelCard className="flex-row items-center border-dashed" style={{ borderColor: accent }}>
            <RowLabel
              icon={<Heart size={20} color={accent} fill={accent} />}
              title={pick('+ Add Partner (Email Invite)', '+ नए साथी को जोड़ें')}
              subtitle={pick('Send email invite & permission preferences', 'ईमेल निमंत्रण व कोड भेजें')}
            />
            <ChevronRight size={18} color={accent} />
          </PanelCard>
        </Touchable>
      )}
      <Touchable disabled={actions.isMailing} onPress={actions.emailSummary}>
        <PanelCard className="flex-row items-center">
          <RowLabel
            icon={Mail}
            tone="info"
            title={pick('Email Cycle Summary Now', 'ईमेल पर चक्र सारांश भेजें')}
            subtitle={pick('Send an immediate status digest', 'साथी के ईमेल पर वर्तमान स्थिति भेजें')}
          />
          {actions.isMailing ? <Spinner size={18} /> : <Send size={18} color={accent} />}
        </PanelCard>
      </Touchable>
      {links.map((link, index) => (
        <Animated3DEntrance key={link.id} delay={40 * index}>
          <LinkCard link={link} isPregnancyPrivate={isPregnancyPrivate} onDisconnect={onDisconnect} />
        </Animated3DEntrance>
      ))}
      {links.length === 0 && !isUnchecked && (
        <PanelCard>
          <EmptyState
            icon={Heart}
            className="py-4"
            title={NO_PARTNER_YET[language]}
            message={pick(
              'Invite your partner above to stay in sync and receive helpful support tips.',
              'ऊपर दिए गए बटन से अपने साथी को आमंत्रित करें ताकि वे आपके चक्र की तारीखें देख सकें।',
            )}
          />
        </PanelCard>
      )}
    </>
  );
}
