import { View } from 'react-native';
import { countOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { glassesOf } from '@/storage/water';
import { PanelCard } from '@/ui/display/PanelCard';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { WaterAmount, WaterControls, type WaterControlsProps } from '../shared/WaterEntry';

export function WaterCard(props: Omit<WaterControlsProps, 'texts'>) {
  const { pick } = useLanguage();
  const { waterMl } = props;
  return (
    <PanelCard className="gap-2">
      <View>
        <View className="flex-row items-center justify-between gap-2">
          <Heading size="sm" className="font-extrabold">
            {pick('Water', 'पानी')}
          </Heading>
          <WaterAmount waterMl={waterMl} />
        </View>
        <Label accessibilityLiveRegion="polite" className="text-xs leading-[18px] text-muted-foreground">
          {`${waterMl} ml · ${pick(countOf(glassesOf(waterMl), 'glass', 'glasses'), `${glassesOf(waterMl)} गिलास`)}`}
        </Label>
      </View>
      <WaterControls {...props} texts={{ placeholder: pick('Enter ml', 'मात्रा'), minus: '250' }} />
    </PanelCard>
  );
}
