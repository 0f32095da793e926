import { Heart } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { useTone } from '@/ui/look/tones';
import { MenuButton } from '@/ui/page/homeButtons';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';

type StoreHeaderProps = {
  isPartnerMode: boolean;
  savedCount: number;
  showsSaved: boolean;
  onToggleSaved: () => void;
  onOpenSidebar: () => void;
};

export function StoreHeader({ isPartnerMode, savedCount, showsSaved, onToggleSaved, onOpenSidebar }: StoreHeaderProps) {
  const { t, pick } = useLanguage();
  const tone = showsSaved ? 'destructive' : 'accent';
  const { strong } = useTone(tone);
  return (
    <View className="flex-row items-center gap-2">
      <MenuButton accessibilityLabel={pick('Open navigation menu', 'मेनू खोलें')} onPress={() => onOpenSidebar()} />
      <View className="flex-1">
        <Heading className="font-extrabold">{t('store.title')}</Heading>
        <Label className="text-[11px] leading-4 text-muted-foreground">
          {t(isPartnerMode ? 'store.subtitlePartner' : 'store.subtitle')}
        </Label>
      </View>
      <Button
        size="sm"
        variant="soft"
        tone={tone}
        icon={<Heart size={15} color={strong} fill={showsSaved || savedCount > 0 ? strong : 'none'} />}
        label={String(savedCount)}
        accessibilityLabel={t('store.catSaved')}
        aria-selected={showsSaved}
        className="rounded-full px-2.5"
        onPress={onToggleSaved}
      />
    </View>
  );
}
