import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { Ads } from './Ads';
import { Basics } from './Basics';
import { Forms } from './Forms';
import { InfoPieces } from './InfoPieces';
import { Outfits } from './Outfits';
import { Overlays } from './Overlays';
import { Pets } from './Pets';
import { StoryCards } from './StoryCards';

const TABS = ['Basics', 'Forms', 'Sheets', 'Info', 'Ads', 'Story', 'Pet', 'Outfits'] as const;

/** Every control in every state, for development builds. */
export function GalleryScreen({ onBack }: { onBack?: () => void }) {
  const { pick } = useLanguage();
  const toast = useToast();
  const [tab, setTab] = useState<(typeof TABS)[number]>('Basics');

  return (
    <Page
      title={pick('Gallery', 'गैलरी')}
      subtitle={pick('Every control', 'हर कंट्रोल')}
      onBack={onBack}
      toast={toast}
      onRefresh={() => toast.info(pick('Refreshed', 'ताज़ा किया गया'))}
      header={
        <View className="flex-row flex-wrap gap-1.5">
          {TABS.map((name) => (
            <Chip key={name} size="sm" label={name} selected={name === tab} onPress={() => setTab(name)} />
          ))}
        </View>
      }
    >
      {tab === 'Basics' && <Basics />}
      {tab === 'Forms' && <Forms />}
      {tab === 'Sheets' && <Overlays toast={toast} />}
      {tab === 'Info' && <InfoPieces />}
      {tab === 'Ads' && <Ads onMessage={toast.info} />}
      {tab === 'Pet' && <Pets />}
      {tab === 'Outfits' && <Outfits />}
      {tab === 'Story' && <StoryCards />}
    </Page>
  );
}
