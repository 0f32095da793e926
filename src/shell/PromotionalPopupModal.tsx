/*
 * Fetches one announcement and shows it in a sheet, with a head for badge and title and a body for
 * picture, message and buttons. The modal owns the popup and a single close function, which it
 * hands to both parts, so every way out of the sheet records the dismissal. Nothing is drawn until
 * the service has answered with a popup.
 */
import { CircleAlert, ExternalLink, Megaphone } from 'lucide-react-native';
import { useEffect, useState } from 'react';
import { Image, useWindowDimensions, View } from 'react-native';
import type { ActivePopup } from '@/api/endpoints/listings';
import { useLanguage } from '@/i18n/LanguageProvider';
import { openExternal } from '@/platform/links';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { useTone } from '@/ui/look/tones';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { PromotionService } from './promotionService';

/** The backend's announcement of the day. Asks once each time it is mounted. */
export function PromotionalPopupModal() {
  const [popup, setPopup] = useState<ActivePopup | null>(null);
  // Starts true so the sheet is open as soon as a popup arrives. Closing changes only this flag
  // and leaves popup set, so the content is still there while the sheet goes away.
  const [isOpen, setOpen] = useState(true);

  useEffect(() => {
    PromotionService.getPopupToShow().then(setPopup);
  }, []);

  if (!popup) return null;
  const close = () => {
    setOpen(false);
    PromotionService.dismissForToday(popup);
  };
  return (
    <PlainSheet comesUnasked isOpen={isOpen} onClose={close} className="px-6 pt-2">
      <Head popup={popup} onClose={close} />
      <Divider className="mb-3 w-full" />
      <Body popup={popup} onClose={close} />
    </PlainSheet>
  );
}

type PartProps = { popup: ActivePopup; onClose: () => void };

function Head({ popup, onClose }: PartProps) {
  const { isDark } = useTheme();
  // Only 'critical_alert' switches to the destructive tone and the alert icon; any other type gets
  // the accent tone and the megaphone.
  const isAlert = popup.type === 'critical_alert';
  const { strong } = useTone(isAlert ? 'destructive' : 'accent');
  // Takes the opacity for dark first, then for light: the badge's fill is 0.16 on dark and 0.08 on
  // light, its border 0.4 and 0.24.
  const tint = (dark: number, light: number) => hexWithAlpha(strong, isDark ? dark : light);
  return (
    <View className="w-full flex-row items-center gap-3 pb-3 pt-2">
      <IconTile icon={isAlert ? CircleAlert : Megaphone} size={44} tone={strong} />
      <View className="flex-1 items-start gap-1">
        {popup.badge_text ? (
          <View
            className="rounded-full border px-2.5 py-0.5"
            style={{ backgroundColor: tint(0.16, 0.08), borderColor: tint(0.4, 0.24) }}
          >
            <Label className="text-[11px] font-bold" style={{ color: strong }}>
              {popup.badge_text}
            </Label>
          </View>
        ) : null}
        <Heading isTitle size="md" className="font-extrabold">
          {popup.title}
        </Heading>
      </View>
      <CloseButton haptic="none" onPress={onClose} />
    </View>
  );
}

function Body({ popup: { title, message, image_url, action_url, action_label }, onClose }: PartProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { height } = useWindowDimensions();

  // Closes first, so following the link also dismisses the popup for today, even when the link
  // can't be opened; that case is only logged.
  async function follow(link: string) {
    onClose();
    if (!(await openExternal(link))) console.warn('Could not open popup link:', link);
  }

  // The message scrolls within 54% of the window height, 432 of 800, while the buttons stand
  // outside the scroll view and stay in reach. Picture and link button are left out when their
  // address is missing or empty, and an empty action_label falls back to 'Learn More' or its Hindi
  // text.
  return (
    <>
      <ActionsheetScrollView
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: Math.round(height * 0.54) }}
        contentContainerClassName="gap-3.5 pb-3"
      >
        {image_url ? (
          <Image
            source={{ uri: image_url }}
            alt={title || 'Promo banner'}
            className="h-40 w-full rounded-2xl bg-muted"
          />
        ) : null}
        <Text className="text-sm leading-5" style={{ color: colors.textSecondary }}>
          {message}
        </Text>
      </ActionsheetScrollView>
      <View className="mt-auto w-full gap-2.5 pb-4 pt-3">
        {action_url ? (
          <Button
            label={action_label || pick('Learn More', 'और जानें')}
            size="lg"
            trailingIcon={ExternalLink}
            labelClassName="font-extrabold"
            onPress={() => follow(action_url)}
          />
        ) : null}
        <Button
          label={pick('Dismiss for today', 'आज के लिए बंद करें')}
          variant="secondary"
          labelClassName="text-xs"
          onPress={onClose}
        />
      </View>
    </>
  );
}
