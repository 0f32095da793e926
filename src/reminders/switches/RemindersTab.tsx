/*
 * Draws the reminder settings from the `reminders` object it is handed and keeps no state of its
 * own. Until the stored state has been read it shows placeholders. After that come the permission
 * card, at most one notice about cycle alerts, a row per entry of REMINDER_SWITCHES, the privacy
 * row and the button that turns everything off. Taps go back through the handlers of `reminders`,
 * whose new values then redraw the rows.
 */
import { BellOff, ChevronRight, CircleCheck, CircleX, Lock } from 'lucide-react-native';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Touchable } from '@/ui/controls/Touchable';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { Skeleton } from '@/ui/display/Skeleton';
import { useTone } from '@/ui/look/tones';
import { RowGroup } from '@/ui/page/RowGroup';
import { Text } from '@/ui/text/Text';
import { REMINDER_SWITCHES } from './reminderSwitches';
import type { Reminders } from './useReminders';

/**
 * Rows take their position from `isOn`, which already counts taps still being worked on, while
 * `disabled` and the notices follow `stored`. A reminder row is enabled with the permission
 * granted and in a mode listed in its `ringsIn`: in 'mother' mode that leaves the daily check-in,
 * and the three cycle rows are disabled. The last button depends on `isAnyOn`, which also counts
 * reminders that have fired or rest, so it can show while the card reads 0 scheduled.
 */
export function RemindersTab({ reminders }: { reminders: Reminders }) {
  const { language, pick } = useLanguage();
  const { stored } = reminders;

  // The code below reads mode, permission and counts from `stored` unguarded. A new hook has to go
  // above this return, since React needs the same hooks on each render.
  if (!stored) {
    return (
      <>
        <Skeleton className="h-[74px] rounded-3xl" />
        <Skeleton className="h-72 rounded-3xl" />
      </>
    );
  }

  return (
    <>
      <PermissionCard {...stored} onRequest={reminders.requestPermission} />
      {stored.mode !== 'period' && (
        <Notice message={pick("Cycle alerts don't ring in this mode.", 'इस मोड में चक्र अलर्ट नहीं आते।')} />
      )}
      {stored.mode === 'period' && stored.lacksCycle && (
        <Notice message={pick('Cycle alerts begin once you log a period.', 'पीरियड दर्ज करने के बाद चक्र अलर्ट आने लगेंगे।')} />
      )}
      <RowGroup label={pick('Cycle alerts', 'चक्र अलर्ट')}>
        {REMINDER_SWITCHES.map((one) => (
          <ReminderRow
            key={one.id}
            icon={one.icon}
            tone={one.tone}
            title={one.title[language]}
            subtitle={one.subtitle[language]}
            value={reminders.isOn(one.id)}
            disabled={!stored.isGranted || !one.ringsIn.includes(stored.mode)}
            onValueChange={(isOn) => reminders.handleToggle(one, isOn)}
          />
        ))}
      </RowGroup>
      <RowGroup label={pick('Privacy', 'गोपनीयता')}>
        <ReminderRow
          icon={Lock}
          title={pick('Discreet alerts', 'गोपनीय लॉक-स्क्रीन टेक्स्ट')}
          subtitle={pick('Hide cycle terms on lock screen', 'लॉक स्क्रीन विवरण छिपाएँ')}
          value={reminders.isDiscreet}
          onValueChange={reminders.handlePrivacyModeToggle}
        />
      </RowGroup>
      {stored.isAnyOn && (
        <Button
          label={pick('Turn off all reminders', 'सभी रिमाइंडर बंद करें')}
          variant="soft"
          tone="destructive"
          size="lg"
          icon={BellOff}
          haptic="heavy"
          onPress={reminders.handleCancelAll}
        />
      )}
    </>
  );
}

/**
 * The padding stands before the spread, so a `className` passed in would replace it, not add to
 * it.
 */
const ReminderRow = (props: ComponentProps<typeof ToggleRow>) => <ToggleRow className="px-4 py-3" {...props} />;

type PermissionCardProps = { isGranted: boolean; scheduledCount: number; onRequest: () => void };

function PermissionCard({ isGranted, scheduledCount, onRequest }: PermissionCardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const tone = isGranted ? 'success' : 'destructive';
  const { soft, border, text } = useTone(tone);
  // Another component type makes React mount the card's content anew when the permission changes.
  // `onPress` is spread in for the Touchable alone; with the permission granted, `false` is
  // spread, which adds no props.
  const Frame = isGranted ? View : Touchable;

  return (
    <Frame
      className="flex-row items-center gap-3 rounded-3xl border p-4"
      style={{ backgroundColor: soft, borderColor: border }}
      {...(!isGranted && { onPress: onRequest })}
    >
      <IconTile icon={isGranted ? CircleCheck : CircleX} tone={tone} background={colors.card} />
      <View className="flex-1">
        <Text className="text-[15px] font-bold leading-[22px]" style={{ color: text }}>
          {isGranted ? pick('Notifications active', 'सूचनाएँ चालू हैं') : pick('Notifications disabled', 'सूचना अनुमति बंद है')}
        </Text>
        <Text className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {isGranted
            ? pick(`${scheduledCount} scheduled`, `${scheduledCount} रिमाइंडर सेट`)
            : pick('Tap to enable alerts', 'चालू करने के लिए टैप करें')}
        </Text>
      </View>
      {!isGranted && <ChevronRight size={18} color={text} />}
    </Frame>
  );
}
