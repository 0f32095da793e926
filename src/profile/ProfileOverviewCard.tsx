/*
 * Lays out the profile card: name, picture and badges on top, the streak figures below a divider.
 * It keeps no state and loads nothing; the values and both actions come from the parent, and the
 * language decides the labels and the form of the date.
 */
import { CalendarDays } from 'lucide-react-native';
import { getInitials } from '@/account/profile/avatars';
import { Identity } from '@/account/profile/Identity';
import { StreakFigures } from '@/account/profile/StreakFigures';
import { readableDate } from '@/base/dates';
import type { StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';

type ProfileOverviewCardProps = {
  name: string;
  nickname?: string;
  /**
   * Used for nothing but the initials; the address itself isn't printed on the card.
   */
  email: string | null;
  birthDate?: string;
  avatarUri?: string;
  streakState: StreakState;
  onEditBasicDetails: () => void;
  onOpenLeaderboard: () => void;
};

/** Her card while the profile lives on this phone only. */
export function ProfileOverviewCard(props: ProfileOverviewCardProps) {
  const { name, email, avatarUri, onEditBasicDetails } = props;
  const { pick, language } = useLanguage();
  // A stored date may be missing, empty or blank. Trimming turns blanks into an empty text, so in
  // all three cases the badge is left out and `readableDate` isn't called.
  const birthDate = props.birthDate?.trim();

  return (
    <Card className="gap-4 rounded-3xl">
      <Identity
        name={name}
        nickname={props.nickname}
        initials={getInitials(name, email)}
        avatarUri={avatarUri}
        caption={pick('Local Profile', 'लोकल प्रोफ़ाइल')}
        editLabel={pick('Edit basic details', 'विवरण संपादित करें')}
        onEdit={onEditBasicDetails}
      >
        {birthDate ? <Badge icon={CalendarDays} label={readableDate(birthDate, language)} /> : null}
        <Badge tone="neutral" label={pick('Offline', 'ऑफ़लाइन')} />
      </Identity>
      <Divider />
      <StreakFigures
        streakState={props.streakState}
        streakLabel={pick('Streak', 'स्ट्रीक')}
        activeLabel={pick('Active', 'दिन')}
        onOpenLeaderboard={props.onOpenLeaderboard}
      />
    </Card>
  );
}
