import { Building2, ExternalLink, Gift, Globe, Tag } from 'lucide-react-native';
import { useState } from 'react';
import { Image, View } from 'react-native';
import type { CommunityPartner, SponsoredListing } from '@/api/endpoints/listings';
import { STORE_DOMAIN_MARKER, STORE_SHORT_LINK_HOST } from '@/base/config';
import { isOwnKey } from '@/base/guards';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { useTone } from '@/ui/look/tones';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

const CLINIC = { en: 'Clinic & Hospital', hi: 'क्लिनिक / अस्पताल' };
const PRODUCT = { en: 'Wellness Product', hi: 'वेलनेस उत्पाद' };
const TYPE_LABELS = {
  doctor: { en: 'Doctor Consult', hi: 'डॉक्टर से सलाह' },
  partner_gift: { en: 'Care Gift Pick', hi: 'केयर गिफ्ट पिक' },
  clinic: CLINIC,
  hospital: CLINIC,
};

const isStoreLink = (link: string) =>
  [STORE_DOMAIN_MARKER, STORE_SHORT_LINK_HOST].some((mark) => link.toLowerCase().includes(mark));

export function SponsoredCard({ listing, onOpen }: { listing: SponsoredListing; onOpen: () => void }) {
  const { t, pick, language } = useLanguage();
  const { border } = useTone();
  const [brokenBanner, setBrokenBanner] = useState<string>();
  const { type, title, sponsor_name: sponsor, banner_image: banner, badge_text: badge, cta_url: link } = listing;

  return (
    <Card className="gap-0 overflow-hidden rounded-3xl p-0">
      {banner && banner !== brokenBanner ? (
        <Image
          accessibilityLabel={title || sponsor || 'Partner banner'}
          source={{ uri: banner }}
          resizeMode="cover"
          style={{ width: '100%', height: 176 }}
          onError={() => setBrokenBanner(banner)}
        />
      ) : null}
      <View className="gap-3 p-4">
        <View className="flex-row flex-wrap items-center gap-2">
          {badge ? (
            <Badge label={badge} icon={type === 'partner_gift' ? Gift : Tag} style={{ borderColor: border }} />
          ) : null}
          <Label className="ml-auto text-xs font-semibold leading-[18px] text-muted-foreground">
            {(isOwnKey(TYPE_LABELS, type) ? TYPE_LABELS[type] : PRODUCT)[language]}
          </Label>
        </View>
        <Introduction name={title} byline={sponsor} paragraphs={[listing.subtitle, listing.description]} />
        {link ? (
          <Button
            size="lg"
            label={listing.cta_text || pick('Learn More', 'अधिक जानें')}
            trailingIcon={ExternalLink}
            onPress={onOpen}
          />
        ) : null}
        {link && isStoreLink(link) ? (
          <Text className="text-center text-[11px] leading-4 text-muted-foreground">
            {t('partnerGifts.disclosure')}
          </Text>
        ) : null}
      </View>
    </Card>
  );
}

export function CommunityCard({ partner, onOpen }: { partner: CommunityPartner; onOpen: () => void }) {
  const { pick } = useLanguage();
  return (
    <PanelCard className="flex-row">
      <IconTile icon={Building2} size={44} />
      <View className="flex-1 gap-3">
        <Introduction name={partner.name} byline={partner.title} paragraphs={[partner.description]} />
        {partner.website_url ? (
          <Button
            size="sm"
            variant="outline"
            label={pick('Visit Initiative', 'वेबसाइट देखें')}
            icon={Globe}
            trailingIcon={ExternalLink}
            className="max-w-full self-start"
            onPress={onOpen}
          />
        ) : null}
      </View>
    </PanelCard>
  );
}

type IntroductionProps = { name?: string; byline?: string; paragraphs: (string | undefined)[] };

function Introduction({ name, byline, paragraphs }: IntroductionProps) {
  const accent = useTone();
  return (
    <View className="gap-1">
      {name ? <Heading size="sm">{name}</Heading> : null}
      {byline ? (
        <Text className="text-[13px] font-bold leading-5" style={{ color: accent.text }}>
          {byline}
        </Text>
      ) : null}
      {[...new Set(paragraphs)].filter(Boolean).map((paragraph) => (
        <Text key={paragraph} className="text-[13px] leading-5 text-muted-foreground">
          {paragraph}
        </Text>
      ))}
    </View>
  );
}
