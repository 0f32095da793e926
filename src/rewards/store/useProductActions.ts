import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { PartnerGiftService } from '@/partner/gifts/partnerGiftService';
import type { StoreCatalogItem } from '@/partner/gifts/storeCatalog';
import { clipboard } from '@/platform/clipboard';
import { share } from '@/platform/share';
import { useTimer } from '@/ui/lifecycle/clock';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import type { Toast } from '@/ui/overlays/useToast';

const COPIED_MARK_MS = 2200;

/** What takes a product out of the app: its code, its link, its offer page. */
export function useProductActions(showToast: Toast['show']) {
  const { t, pick } = useLanguage();
  const popup = useCustomPopup();
  // A new record for each copy, so that the same code copied again gets its full time.
  const [copied, setCopied] = useState<{ code: string }>();
  useTimer(() => setCopied(undefined), copied ? COPIED_MARK_MS : null, { key: copied });

  async function onCopyCode(code: string) {
    if (!(await clipboard.copy(code))) return showToast(t('errors.codeNotCopied', { code }), 'info');
    setCopied({ code });
    showToast(`${code} — ${t('store.copiedCode')}`, 'success');
  }

  async function onBuyNow(item: StoreCatalogItem) {
    if (await PartnerGiftService.openGift(item)) return;
    popup.alert(
      pick('Could Not Open Link', 'लिंक खुल नहीं सका'),
      pick('Please check your connection and try again.', 'कृपया थोड़ी देर बाद पुनः प्रयास करें।'),
      'warning',
    );
  }

  function onShare({ title, priceDisplay, affiliateUrl }: StoreCatalogItem) {
    const price = priceDisplay ? ` (${priceDisplay})` : '';
    share
      .text(`${t('store.shareMessage')}: ${title}${price}\n${affiliateUrl}`, title)
      .catch(() => showToast(pick("This product couldn't be shared.", 'यह उत्पाद साझा नहीं हो पाया।'), 'error'));
  }

  return { copiedCode: copied?.code, onCopyCode, onBuyNow, onShare };
}
