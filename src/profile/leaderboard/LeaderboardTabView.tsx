import { Flame, Medal, RefreshCw, Sparkles, Trophy } from 'lucide-react-native';
import { View } from 'react-native';
import { readableDate } from '@/base/dates';
import { localEntry } from '@/games/leaderboardSnapshot';
import type { LeaderboardSnapshot, StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { RowLabel } from '@/ui/display/RowLabel';
import { StatTile } from '@/ui/display/StatTile';
import { useTone } from '@/ui/look/tones';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { LeaderboardRow, rankText } from './LeaderboardRow';

const SCORE_LINES = [
  {
    en: '• Daily Streak (×150 pts/day) + Longest Streak (×50 pts/day)',
    hi: '• वर्तमान स्ट्रीक (×150 अंक) + सबसे लंबी स्ट्रीक (×50 अंक)',
  },
  { en: '• Overall Game Score (High Scores + Total Game XP)', hi: '• सभी मिनी-गेम्स का कुल स्कोर व XP' },
  { en: '• Pet Companion Level (×250 pts/level + XP ÷ 10)', hi: '• पालतू का लेवल (×250 अंक + XP ÷ 10)' },
];

type LeaderboardTabViewProps = {
  leaderboard: LeaderboardSnapshot | null;
  streakState: StreakState;
  loading: boolean;
  isSignedIn?: boolean;
  onRefresh: () => void;
  onGoToLogin: () => void;
  onChangeName: () => void;
};

export function LeaderboardTabView(props: LeaderboardTabViewProps) {
  const { leaderboard, streakState } = props;
  const { pick } = useLanguage();
  const own = leaderboard?.current_user_entry ?? localEntry(streakState, pick('You', 'आप'), null);
  const top = leaderboard?.top_10 ?? [];
  const rank = rankText(own.rank);
  const members = leaderboard?.total_participants || top.length;

  return (
    <View className="gap-4">
      <SummaryCard {...props} rank={rank} />
      <Card className="gap-2 rounded-3xl p-3">
        <View className="flex-row items-center gap-2 p-1">
          <Heading size="sm" className="flex-1">
            {pick('Top 10 Leaderboard', 'शीर्ष 10 चैंपियन')}
          </Heading>
          {top.length > 0 && (
            <Label className="text-xs text-muted-foreground">{pick(`${members} members`, `${members} सदस्य`)}</Label>
          )}
        </View>
        {top.length === 0 && <EmptyBoard {...props} />}
        {top.map((entry, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: entries have no id, and both names and ranks may repeat
          <LeaderboardRow key={place} entry={entry} />
        ))}
        <Divider className="my-1.5" />
        <SectionTitle className="text-[11px] tracking-normal">
          {own.in_top_10
            ? pick(`You are in Top 10 (${rank})`, `आप टॉप 10 में (${rank})`)
            : pick(`Your Current Position (Rank ${rank})`, `आपकी वर्तमान स्थिति (रैंक ${rank})`)}
        </SectionTitle>
        <LeaderboardRow entry={own} />
        {props.isSignedIn && leaderboard?.current_user_entry && (
          <PublicName name={own.display_name} onChange={props.onChangeName} />
        )}
      </Card>
      <Card className="gap-1.5 rounded-3xl">
        <SectionTitle className="px-0">{pick('How Daily Score Updates', 'दैनिक स्कोर कैसे गिना जाता है')}</SectionTitle>
        {SCORE_LINES.map(({ en, hi }) => (
          <InfoParagraph key={en} className="text-[13px]">
            {pick(en, hi)}
          </InfoParagraph>
        ))}
      </Card>
    </View>
  );
}

function SummaryCard({ leaderboard, streakState, rank, ...sync }: LeaderboardTabViewProps & { rank: string }) {
  const { pick, language } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const accent = useTone();
  const warning = useTone('warning');
  const day = readableDate(leaderboard?.snapshot_date ?? '', language) || pick('Today', 'आज');

  return (
    <Card className="gap-3.5 rounded-3xl">
      <View className="flex-row items-center gap-2">
        <RowLabel
          icon={isSmallPhone ? undefined : Trophy}
          title={pick('Daily Leaderboard', 'दैनिक लीडरबोर्ड')}
          subtitle={pick(`Snapshot ${day} · Updates daily`, `अद्यतन: ${day} · प्रतिदिन 12:05 AM IST`)}
        />
        {sync.isSignedIn && <SyncButton label={pick('Sync', 'अपडेट')} {...sync} />}
      </View>
      <View className="flex-row gap-2.5">
        <StatTile
          icon={Medal}
          label={pick('Your Rank', 'आपकी रैंक')}
          value={rank}
          className="justify-between"
          style={{ backgroundColor: accent.soft }}
        />
        <StatTile
          icon={Flame}
          tone="warning"
          label={pick('Streak / Best', 'वर्तमान / सर्वश्रेष्ठ')}
          value={`${streakState.currentStreak}d / ${streakState.longestStreak}d`}
          className="justify-between"
          style={{ backgroundColor: warning.soft }}
        />
      </View>
    </Card>
  );
}

function PublicName({ name, onChange }: { name: string; onChange: () => void }) {
  const { pick } = useLanguage();
  return (
    <View className="flex-row flex-wrap items-center justify-between gap-x-2 px-1">
      <InfoParagraph className="shrink text-[13px]">
        {pick(`Others see you as "${name}".`, `दूसरों को आपका नाम "${name}" दिखता है।`)}
      </InfoParagraph>
      <Button label={pick('Change nickname', 'निकनेम बदलें')} variant="link" size="sm" onPress={() => onChange()} />
    </View>
  );
}

function SyncButton({ label, loading, onRefresh }: { label: string; loading: boolean; onRefresh: () => void }) {
  return (
    <Button label={label} icon={RefreshCw} variant="outline" size="sm" busy={loading} onPress={() => onRefresh()} />
  );
}

function EmptyBoard({ isSignedIn, onGoToLogin, ...sync }: LeaderboardTabViewProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <View className="items-center gap-3 px-3 py-5">
      <Sparkles size={26} color={colors.primary} />
      <InfoParagraph className="text-center">
        {isSignedIn
          ? pick(
              'Your streak & rank are active! Tap Sync below to refresh the global Top 10.',
              'आपकी दैनिक रैंक व स्ट्रीक सुरक्षित हैं। वैश्विक शीर्ष 10 सूची रिफ्रेश करने के लिए सिंक करें।',
            )
          : pick(
              'Sign in with your Cloud Account on the Profile tab to join the daily Top 10 rankings.',
              'ग्लोबल टॉप 10 में शामिल होने के लिए प्रोफ़ाइल टैब में क्लाउड खाते से साइन इन करें।',
            )}
      </InfoParagraph>
      {isSignedIn ? (
        <SyncButton label={pick('Sync Now', 'अभी सिंक करें')} {...sync} />
      ) : (
        <Button label={pick('Sign In in Profile', 'साइन इन करें')} size="sm" onPress={() => onGoToLogin()} />
      )}
    </View>
  );
}
