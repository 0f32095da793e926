/*
 * Shows the two bottom sheets of a redemption: one that asks for confirmation with the price and
 * the balance, and one that tells the result. Neither talks to the server. The first reads the
 * chosen item, the busy flag and the error from the redeeming object and calls its confirm and
 * cancel. The second appears once a redemption is passed in, and its button depends on whether the
 * order is a local one.
 */
import { CircleCheck } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { IconTile } from '@/ui/display/IconTile';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { MiravelBottomSheet } from '@/ui/overlays/MiravelBottomSheet';
import { Text } from '@/ui/text/Text';
import { isLocalRedemption } from '../giftClaims';
import { rewardTextInHindi } from '../rewardCatalog';
import type { RewardRedemption } from '../types';
import type { Redeeming } from './useRedeeming';

export function ConfirmationSheet({ redeeming, total }: { redeeming: Redeeming; total: number }) {
  const { pick } = useLanguage();
  const { soft, text } = useTone();
  const { item, isBusy, error, confirm, cancel } = redeeming;
  // Without a chosen item the sheet is not visible but still renders, so the cost falls back to 0
  // to keep the sums below valid.
  const cost = item?.token_cost ?? 0;
  // The total falls a moment before the sheet leaves, which would read as a second payment.
  const [balance, setBalance] = useState(total);
  // Setting state during render makes React render again at once with the new value, and the
  // comparison ends the loop. While busy, the old figure stays: a total of 40 with a price of 15
  // keeps reading "40 → 25", where following the total down would give "25 → 10".
  if (!isBusy && balance !== total) setBalance(total);

  // The balance after payment is floored at 0, so 10 against a price of 15 reads "10 → 0" and not
  // a negative number.
  return (
    <MiravelBottomSheet
      visible={item !== undefined}
      onClose={cancel}
      onRequestClose={cancel}
      title={item && pick(item.title, rewardTextInHindi(item.title))}
      subtitle={pick(
        `${cost} Gift Tokens will be used for this reward.`,
        `इस नॉन-कैश रिवॉर्ड के लिए ${cost} गिफ्ट टोकन उपयोग होंगे।`,
      )}
      wrapsHeader
      errorMessage={error}
    >
      <View accessible className="flex-row items-center gap-3 rounded-2xl p-4" style={{ backgroundColor: soft }}>
        <Text className="flex-1 text-sm font-semibold">{pick('Available Balance', 'उपलब्ध बैलेंस')}</Text>
        <Text className="text-lg font-extrabold" style={{ color: text }}>
          {`${balance} → ${Math.max(0, balance - cost)}`}
        </Text>
      </View>
      <Button
        label={pick('Confirm Redemption', 'कन्फर्म और रिडीम करें')}
        size="lg"
        busy={isBusy}
        busyLabel={pick('Redeeming...', 'प्रक्रिया जारी...')}
        onPress={confirm}
      />
    </MiravelBottomSheet>
  );
}

type ResultSheetProps = { redemption?: RewardRedemption; onClose: () => void; onOpenWallet: () => void };

export function ResultSheet({ redemption, onClose, onOpenWallet }: ResultSheetProps) {
  const { pick, t } = useLanguage();
  const accent = useTone();

  const code = redemption?.fulfillment_payload?.voucher_code;
  // Shown only when there is no voucher code. Any status other than 'fulfilled', such as
  // 'pending', gets the queued wording.
  const withoutCode =
    redemption?.status === 'fulfilled'
      ? pick('Your in-app reward has been unlocked immediately.', 'आपका इन-ऐप रिवॉर्ड तुरंत अनलॉक कर दिया गया है।')
      : pick('Your reward request is queued for fulfillment.', 'आपका अनुरोध कतार में है और जल्द पूरा किया जाएगा।');

  // The result is dismissed before the wallet opens, so the sheet doesn't stay open behind the new
  // screen.
  function viewInWallet() {
    onClose();
    onOpenWallet();
  }

  // A local redemption gets a plain Done button instead of the link to the wallet. With no
  // redemption the wallet button is rendered, but inside a sheet that is not visible.
  return (
    <MiravelBottomSheet
      visible={redemption !== undefined}
      onClose={onClose}
      onRequestClose={onClose}
      title={pick('Reward Redeemed!', 'रिवॉर्ड रिडीम हो गया!')}
    >
      <Animated3DEntrance delay={120} className="items-center gap-3 py-3">
        <IconTile icon={CircleCheck} tone="success" size={88} />
        <Text selectable className="text-center text-[15px] font-semibold leading-6">
          {code ? pick('Your single-use code: ', 'आपका वाउचर कोड: ') : withoutCode}
          {code ? (
            <Text className="text-lg font-extrabold leading-8" style={{ color: accent.text }}>{`\n${code}`}</Text>
          ) : null}
        </Text>
      </Animated3DEntrance>
      {redemption && isLocalRedemption(redemption) ? (
        <Button label={t('common.done')} size="lg" onPress={onClose} />
      ) : (
        <Button label={pick('View in Wallet', 'वॉलेट इतिहास देखें')} size="lg" onPress={viewInWallet} />
      )}
    </MiravelBottomSheet>
  );
}
