import { ExternalLink, Gift, ShoppingBag } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useStoreLoad } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { glyph } from '@/ui/display/glyphs';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { PartnerGiftService } from '../gifts/partnerGiftService';
import type { GiftRecommendation } from '../gifts/recommendations';
import type { ReceivedPayload } from '../payload';

export function GiftPicks({ payload, onOpenStore }: { payload: ReceivedPayload; onOpenStore: () => void }) {
  const { t, pick, language } = useLanguage();
  const popup = useCustomPopup();
  const { value: gifts = [], reload } = useStoreLoad(
    () => PartnerGiftService.getRecommendedGifts({ payload, language, limit: 2 }),
    language,
  );
  // A second dismissal hides the whole kind.
  const [isDismissing, runDismissal] = useOneAtATime();

  const handleDismissGift = (gift: GiftRecommendation) =>
    runDismissal(() => PartnerGiftService.dismissGift(gift).then(reload));

  async function handleOpenGift(gift: GiftRecommendation) {
    if (await PartnerGiftService.openGift(gift)) return;
    const message = pick('Could not open the Amazon link right now.', 'कृपया बाद में पुनः प्रयास करें।');
    popup.alert(pick('Unable to Open Link', 'लिंक नहीं खुला'), message, 'error');
  }

  if (gifts.length === 0) return null;
  return (
    <Animated3DEntrance delay={220} distance={16}>
      <PanelCard>
        <View className="gap-1.5">
          <View className="flex-row items-center gap-2.5">
            <IconTile icon={Gift} size={38} />
            <Heading size="sm" className="flex-1">
              {t('partnerGifts.sectionTitle')}
            </Heading>
            <Button
              size="sm"
              variant="secondary"
              icon={ShoppingBag}
              label={t('partnerMode.tabStore')}
              onPress={() => onOpenStore()}
            />
          </View>
          <Text className="text-xs leading-[18px] text-muted-foreground">{t('partnerGifts.sectionSubtitle')}</Text>
        </View>
        {gifts.map((gift) => (
          <View key={gift.id} testID="gift-pick" className="gap-2.5">
            <Divider />
            <View className="flex-row items-start gap-3">
              <IconTile icon={glyph(gift.iconName)} tone="warning" size={38} />
              <View className="min-w-0 flex-1">
                <Heading size="xs">{gift.title}</Heading>
                {gift.priceDisplay ? (
                  <Label className="text-xs font-bold leading-[18px]">{gift.priceDisplay}</Label>
                ) : null}
              </View>
              <CloseButton
                accessibilityLabel={t('partnerGifts.dismissHint')}
                hitSlop={8}
                className="h-7 w-7"
                disabled={isDismissing}
                onPress={() => handleDismissGift(gift)}
              />
            </View>
            <Badge label={gift.fitReason} tone="success" className="self-start" />
            <Text className="text-[13px] leading-5 text-muted-foreground">{gift.description}</Text>
            <Button
              variant="soft"
              label={t('partnerGifts.cta')}
              trailingIcon={ExternalLink}
              onPress={() => handleOpenGift(gift)}
            />
          </View>
        ))}
        <Text className="text-center text-[11px] leading-4 text-muted-foreground">{t('partnerGifts.disclosure')}</Text>
      </PanelCard>
    </Animated3DEntrance>
  );
}
