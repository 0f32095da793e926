/*
 * Draws one linked partner as a card, with a badge for each sharing switch, the time of the last
 * sync and a way to disconnect. All that it shows is derived from the link on each render, and it
 * holds no state. While the link is not yet accepted and has an invite code, a box below the
 * badges shows that code and passes it to the platform's share function. Disconnecting is only
 * reported upward, with the link's id and the name shown here.
 */
import { Clock, Eye, EyeOff, Mail, MailX, Share2, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { share } from '@/platform/share';
import type { PartnerConnection, ServerId } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { showGlobalPopup } from '@/ui/overlays/CustomPopupProvider';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { isShared } from '../permissions';
import { safeParseDate } from '../safeParseDate';
import { DisconnectButton } from './sheets';
import { isOnFor, LETTERS_SWITCH, PREGNANCY_IS_PRIVATE, PREGNANCY_IS_SHARED, SHARING_SWITCHES } from './switches';

/** A switch's icons, and its word for off. */
const SIGHT_BADGE = { on: Eye, off: EyeOff, en: 'hidden', hi: 'छिपा है' };
/**
 * Must keep the same keys as SIGHT_BADGE: the card picks one of the two and then reads on, off and
 * the word under the current language without knowing which it has.
 */
const LETTERS_BADGE = { on: Mail, off: MailX, en: 'off', hi: 'बंद' };

type LinkCardProps = {
  link: PartnerConnection;
  /**
   * Left out, it counts as false, and a link that shares the pregnancy gets the
   * PREGNANCY_IS_SHARED line.
   */
  isPregnancyPrivate?: boolean;
  /**
   * Gets the name as displayed, so it can be an email address or, if the link has neither, an
   * empty string.
   */
  onDisconnect: (id: ServerId, name: string) => void;
};

/** One of her partners: who he is, how the link stands and what it shares. */
export function LinkCard({ link, isPregnancyPrivate, onDisconnect }: LinkCardProps) {
  const { pick, language } = useLanguage();
  const { colors, theme } = useTheme();
  // Every status other than 'accepted' is treated as pending: warning tone, Pending badge, no
  // green border, and the code box if there is a code.
  const isAccepted = link.status === 'accepted';
  const tone = isAccepted ? 'success' : 'warning';
  // The || also skips empty strings. A link with an empty partner_name shows its email as the
  // heading, and the same email again on the line below.
  const name = link.partner_name || link.partner_email || '';
  // A falsy result, as for a link that has never been synced, makes the footer say that the first
  // sync is awaited.
  const syncedOn = safeParseDate(link.last_synced_at);

  return (
    <PanelCard
      testID="partner-link"
      className="pb-2"
      style={isAccepted && { borderColor: theme.semantics.successBorder }}
    >
      <View className="flex-row items-start gap-3">
        <IconTile icon={Users} tone={tone} size={42} style={{ borderRadius: 21 }} />
        <View className="min-w-0 flex-1">
          <Label numberOfLines={1} className="text-[15px] font-bold leading-[22px]">
            {name}
          </Label>
          <Label className="text-xs leading-[18px] text-muted-foreground">{link.partner_email}</Label>
          <View className="mt-1.5 flex-row flex-wrap gap-1.5">
            <Badge size="sm" tone={tone} label={isAccepted ? pick('Connected', 'जुड़ा हुआ') : pick('Pending', 'लंबित')} />
            <Badge size="sm" variant="outline" tone="neutral" label={link.relationship || 'Partner'} />
          </View>
        </View>
      </View>
      <View className="flex-row flex-wrap gap-1.5">
        {SHARING_SWITCHES.map((one) => {
          const label = one.short[language];
          const look = one === LETTERS_SWITCH ? LETTERS_BADGE : SIGHT_BADGE;
          // The badges tell what this link has been granted, not how the switches in the form
          // stand, so the two can differ until she syncs. A granted switch shows its short label
          // alone. One that is off adds a word: a label "Mood" would read "Mood: hidden", while
          // LETTERS_SWITCH ends in ": off". The label is also the key, so the short labels must
          // differ from each other within a language.
          return isOnFor(one, link) ? (
            <Badge key={label} icon={look.on} label={label} />
          ) : (
            <Badge key={label} icon={look.off} tone="neutral" variant="outline" label={`${label}: ${look[language]}`} />
          );
        })}
      </View>
      {isShared(link.permissions, 'share_pregnancy') && (
        <Label className="text-xs leading-[18px] text-muted-foreground">
          {(isPregnancyPrivate ? PREGNANCY_IS_PRIVATE : PREGNANCY_IS_SHARED)[language]}
        </Label>
      )}
      {!isAccepted && link.invite_code ? <CodeBox code={link.invite_code} /> : null}
      <View className="gap-1">
        <Divider />
        <View className="flex-row items-center gap-1.5">
          <Clock size={13} color={colors.textMuted} />
          <Label className="flex-1 text-xs leading-[18px] text-muted-foreground">
            {syncedOn
              ? pick('Synced: ', 'अंतिम सिंक: ') + formatDate(syncedOn, 'd MMM yyyy', language)
              : pick('Awaiting first sync', 'सिंक की प्रतीक्षा')}
          </Label>
          <DisconnectButton onPress={() => onDisconnect(link.id, name)} />
        </View>
      </View>
    </PanelCard>
  );
}

function CodeBox({ code }: { code: string }) {
  const { t, pick } = useLanguage();
  const accentText = useTone().text;
  // The shared text is English in either language, whereas the labels around it follow the app's
  // language.
  const message = `ZididevOved Partner Code: ${code}. Open the app and connect to view my cycle.`;
  // Runs when the share promise rejects. The code is handed to the message so that the popup can
  // still give it to her.
  const tellNotShared = () =>
    showGlobalPopup({
      type: 'warning',
      title: pick('Not shared', 'शेयर नहीं हुआ'),
      message: t('errors.codeNotCopied', { code }),
    });
  return (
    <View className="flex-row items-center gap-3 rounded-2xl bg-secondary px-3.5 py-2.5">
      <View className="min-w-0 flex-1">
        <Label className="text-xs leading-[18px] text-muted-foreground">{pick('Invite Code:', 'निमंत्रण कोड:')}</Label>
        <FittedLine selectable className="text-base font-extrabold" style={{ color: accentText, letterSpacing: 2 }}>
          {code}
        </FittedLine>
      </View>
      <Button
        size="sm"
        icon={Share2}
        label={pick('Share', 'शेयर')}
        onPress={() => share.text(message).catch(tellNotShared)}
      />
    </View>
  );
}
