/*
 * Shows a modal grid of chips with one of them marked, and reports the index of the one tapped.
 * When the marked cell is laid out, the list jumps to it without animation. The dialog holds no
 * choice of its own: the caller passes the index in and closes the dialog through `onClose`.
 */
import { useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, View } from 'react-native';
import { Chip } from '../controls/Chip';
import { CloseButton } from '../controls/CloseButton';
import { Modal, ModalBackdrop, ModalContent } from '../overlays/Modal';
import { TitleRow } from '../overlays/sheet/TitleRow';

const SPACE_ABOVE_CHOSEN = 156;

type ChoiceDialogProps = {
  isOpen: boolean;
  title: string;
  labels: readonly string[];
  chosenIndex: number;
  onChoose: (index: number) => void;
  onClose: () => void;
};

/** The calendar's list of months or years, three to a row. */
export function ChoiceDialog({ isOpen, title, labels, chosenIndex, onChoose, onClose }: ChoiceDialogProps) {
  const list = useRef<ScrollView>(null);

  // A year of birth lies far down the list.
  function scrollToChosen({ nativeEvent }: LayoutChangeEvent) {
    // The cell's y counts from the top of the list's content: a cell at 1000 scrolls to 844, while
    // one at 90 would give -66 and stays at 0.
    list.current?.scrollTo({ y: Math.max(0, nativeEvent.layout.y - SPACE_ABOVE_CHOSEN), animated: false });
  }

  // Reports first and then closes. Leaving by the close button calls `onClose` alone, so nothing
  // is chosen.
  function choose(index: number) {
    onChoose(index);
    onClose();
  }

  return (
    <Modal isOpen={isOpen} onClose={onClose} size="lg">
      <ModalBackdrop />
      <ModalContent className="max-h-[80%] max-w-[380px] gap-3 p-4">
        <TitleRow title={title} className="pl-1">
          <CloseButton onPress={onClose} />
        </TitleRow>
        <ScrollView ref={list} className="-mx-1 grow-0" contentContainerClassName="flex-row flex-wrap">
          {labels.map((label, index) => (
            <View key={label} className="w-1/3 p-1" onLayout={index === chosenIndex ? scrollToChosen : undefined}>
              <Chip
                label={label}
                selected={index === chosenIndex}
                className="rounded-xl px-0.5"
                onPress={() => choose(index)}
              />
            </View>
          ))}
        </ScrollView>
      </ModalContent>
    </Modal>
  );
}
