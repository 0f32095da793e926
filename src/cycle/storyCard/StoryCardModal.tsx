/*
 * Shows a story card in a dialog and hands the mounted card to `shareStory` when the button is
 * pressed. The modal decides whether there is anything to show; the preview inside owns the ref to
 * the card and the state of a running share.
 */
import { Share2 } from 'lucide-react-native';
import { useRef } from 'react';
import { ScrollView, type View } from 'react-native';
import { ignoreFailure } from '@/base/failures';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { useOneAtATime } from '@/ui/lifecycle/useOneAtATime';
import { Modal, ModalBackdrop, ModalContent, ModalHeader } from '@/ui/overlays/Modal';
import { Heading } from '@/ui/text/Heading';
import type { StoryCardPayload } from './payload';
import { StoryCard } from './StoryCard';
import { shareStory } from './storyShare';

/**
 * Passed on so that callers can take the type from the same module as the modal.
 */
export type { StoryCardPayload };

const SHARE_GREEN = '#16A34A';

type StoryCardModalProps = {
  visible: boolean;
  onClose: () => void;
  payload: StoryCardPayload | null | undefined;
  isHi: boolean;
};

/** Shows a card made for a status or a story, and shares it as a picture. */
export function StoryCardModal({ visible, onClose, payload, isHi }: StoryCardModalProps) {
  // Without a payload the modal stays closed even when `visible` is true, and Preview isn't
  // mounted, so it may count on a payload.
  return (
    <Modal isOpen={visible && Boolean(payload)} onClose={onClose} size="lg">
      <ModalBackdrop color="rgba(0, 0, 0, 0.72)" />
      {payload && <Preview payload={payload} isHi={isHi} onClose={onClose} />}
    </Modal>
  );
}

function Preview({ payload, isHi, onClose }: { payload: StoryCardPayload; isHi: boolean; onClose: () => void }) {
  // Filled once the card is mounted and read at the moment of the tap; if it were still null,
  // `shareStory` would send the text instead.
  const card = useRef<View>(null);
  // `run` keeps a second tap from starting another share, and `isSharing` marks the button busy
  // meanwhile.
  const [isSharing, run] = useOneAtATime();

  // A dismissed or failed share leaves her where she was, free to try again.
  const shareCard = () => run(() => shareStory(card.current, payload, isHi).catch(ignoreFailure));

  return (
    <ModalContent className="max-h-[94%] w-[94%] max-w-[380px] gap-3 rounded-[28px] p-3.5">
      <ModalHeader className="gap-2 pl-1.5">
        <Heading isTitle size="sm" className="flex-1 font-extrabold">
          {isHi ? 'विजुअल स्टोरी कार्ड प्रीव्यू' : 'Visual Story Card Preview'}
        </Heading>
        <CloseButton onPress={() => onClose()} />
      </ModalHeader>
      <ScrollView className="grow-0 rounded-3xl">
        <StoryCard ref={card} payload={payload} isHi={isHi} />
      </ScrollView>
      <Button
        label={isHi ? 'इमेज कार्ड शेयर करें (WhatsApp / Insta)' : 'Share Image Card (WhatsApp / Insta)'}
        icon={<Share2 size={18} color="#FFFFFF" style={{ flexShrink: 0 }} />}
        tone={SHARE_GREEN}
        size="lg"
        busy={isSharing}
        onPress={shareCard}
      />
    </ModalContent>
  );
}
