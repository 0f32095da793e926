/*
 * Fills the profile tab from data its parent holds: the local card for her who isn't connected,
 * and below it the account section, which is there in both cases. After an account sync it reloads
 * the profile and the leaderboard together, so both show what the sync brought.
 */
import { ProfileCloudAccountSection } from '@/account/ProfileCloudAccountSection';
import { ReadFailure } from '@/security/forms/pieces';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import type { Toast } from '@/ui/overlays/useToast';
import type { Standing } from './leaderboard/useStanding';
import { ProfileOverviewCard } from './ProfileOverviewCard';
import type { useShownProfile } from './useShownProfile';

type ProfileTabProps = {
  profile: ReturnType<typeof useShownProfile>;
  standing: Standing;
  toast: Toast;
  onEdit: () => void;
  onOpenLeaderboard: () => void;
  onScrollToEnd: () => void;
};

export function ProfileTab({ profile, standing, toast, onEdit, onOpenLeaderboard, onScrollToEnd }: ProfileTabProps) {
  const { shown } = profile;
  // Without a profile there are two cases: a failed read offers a retry, and a read still under
  // way shows nothing. Once there is one, it stays on screen whatever `hasFailed` says.
  if (!shown) return profile.hasFailed ? <ReadFailure onRetry={profile.reload} /> : null;

  // Shared by the local card and the account section, so the streak and both actions are the same
  // in either place.
  const card = { streakState: standing.streakState, onEditBasicDetails: onEdit, onOpenLeaderboard };

  return (
    <>
      {!shown.isCloudConnected && (
        <Animated3DEntrance delay={20} distance={14}>
          <ProfileOverviewCard {...shown} {...card} />
        </Animated3DEntrance>
      )}
      <Animated3DEntrance delay={60} distance={14}>
        <ProfileCloudAccountSection
          {...card}
          profileName={shown.name}
          nickname={shown.nickname}
          birthDate={shown.birthDate}
          avatarUri={shown.avatarUri}
          onShowToast={toast.show}
          onRevealButton={onScrollToEnd}
          onAccountSynced={() => Promise.all([profile.reload(), standing.loadLeaderboard()])}
        />
      </Animated3DEntrance>
    </>
  );
}
