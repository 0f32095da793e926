import { ArrowRight, Bell, CalendarHeart, Droplet, Moon, Plus, Sparkles, Trash2 } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { getSeasonalLogoSource } from '@/theme/seasonalLogo';
import { Button } from '@/ui/controls/Button';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Avatar } from '@/ui/display/Avatar';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { Notice } from '@/ui/display/Notice';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { Skeleton } from '@/ui/display/Skeleton';
import { Spinner } from '@/ui/display/Spinner';
import { StatTile } from '@/ui/display/StatTile';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { doNothing, Specimen } from './Specimen';

const TONES = ['accent', 'success', 'warning', 'destructive', 'info', 'purple', 'neutral'];
const ICON_BUTTONS = ['card', 'outline', 'primary', 'soft', 'ghost'] as const;
const LOGO = getSeasonalLogoSource();

export function Basics() {
  const { pick } = useLanguage();
  const save = pick('Save', 'सहेजें');
  const days = pick('days', 'दिन');

  return (
    <>
      <Specimen name="Text">
        <Heading size="xl">{pick('Period in 5 days', '5 दिनों में पीरियड')}</Heading>
        <Text className="font-semibold">{pick('Follicular phase', 'फॉलिक्युलर चरण')}</Text>
        <Text className="text-sm text-muted-foreground">
          {pick('Steady focus and rising physical energy.', 'ताजगी और बढ़ती ऊर्जा का समय।')}
        </Text>
      </Specimen>
      <Specimen name="Button" inRow>
        <Button size="lg" className="w-full" icon={Plus} label={pick('Log period', 'पीरियड दर्ज करें')} />
        <Button variant="soft" label={save} />
        <Button variant="secondary" label={save} />
        <Button variant="outline" label={save} />
        <Button variant="ghost" label={save} />
        <Button variant="destructive" icon={Trash2} label={pick('Delete', 'हटाएं')} />
        <Button disabled label={save} />
        <Button busy label={save} />
        <Button busy label={save} busyLabel={pick('Saving…', 'सहेज रहे हैं…')} />
        <Button size="sm" tone="success" label={save} />
        <Button variant="link" trailingIcon={ArrowRight} label={pick('Details', 'विवरण')} />
      </Specimen>
      <Specimen name="MiravelIconButton" inRow>
        {ICON_BUTTONS.map((variant, index) => (
          <MiravelIconButton
            key={variant}
            accessibilityLabel={variant}
            variant={variant}
            icon={Bell}
            badge={index === 0}
            badgeCount={index === 1 ? 12 : 0}
          />
        ))}
        <MiravelIconButton accessibilityLabel="disabled" disabled icon={Bell} />
      </Specimen>
      <Specimen name="Badge" inRow>
        {TONES.map((tone) => (
          <Badge key={tone} tone={tone} label={tone} />
        ))}
        <Badge variant="solid" uppercase icon={Sparkles} label={pick('New', 'नया')} />
        <Badge variant="outline" size="sm" label={pick('Logged', 'दर्ज')} />
      </Specimen>
      <Specimen name="Avatar, Spinner" inRow>
        <Avatar fallback="AS" size={56} />
        <Avatar fallback={pick('M', 'मी')} tone="purple" />
        <Avatar fallback="M" source={LOGO} />
        <Spinner />
      </Specimen>
      <Specimen name="Card, StatTile, ProgressBar">
        <Animated3DPressCard onPress={doNothing}>
          <Card className="gap-3 rounded-3xl">
            <View className="flex-row gap-3">
              <StatTile
                icon={Droplet}
                label={pick('Average cycle', 'औसत चक्र')}
                value={28}
                unit={days}
                caption={pick('Normal range', 'सामान्य सीमा')}
              />
              <StatTile tone="purple" label={pick('Average period', 'औसत पीरियड')} value={5} unit={days} />
            </View>
            <ProgressBar value={64} />
            <ProgressBar value={2} max={8} tone="info" />
          </Card>
        </Animated3DPressCard>
      </Specimen>
      <Specimen name="Notice">
        <Notice tone="destructive" message={pick('Not saved. Please try again.', 'सहेजा नहीं गया। फिर से कोशिश करें।')} />
        <Notice
          icon={Moon}
          title={pick('Rest well', 'आराम करें')}
          message={pick('Gentle pace and restorative sleep.', 'शांत दिनचर्या और अच्छी नींद।')}
        />
      </Specimen>
      <Specimen name="Skeleton">
        <Skeleton className="h-16 rounded-2xl" />
        <Skeleton className="w-2/3" />
      </Specimen>
      <Specimen name="EmptyState">
        <EmptyState
          icon={CalendarHeart}
          title={pick('No periods yet', 'अभी कोई पीरियड नहीं')}
          message={pick('Log your first one to see your cycle.', 'अपना चक्र देखने के लिए पहला दर्ज करें।')}
        >
          <Button variant="soft" icon={Plus} label={pick('Log', 'लॉग')} />
        </EmptyState>
      </Specimen>
    </>
  );
}
