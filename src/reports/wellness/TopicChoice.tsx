/*
 * Offers two ways to choose a relief topic: a sideways row of tabs and a sheet that lists all
 * topics. Both walk TOPIC_KEYS, so they show the same topics in the same order, and both report a
 * press through onSelect. The parent owns the chosen topic and whether the sheet is open. When the
 * topic changes, from either side, the tab row scrolls to bring the chosen chip into sight.
 */
import { Check, Heart, LayoutGrid } from 'lucide-react-native';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import { RowLabel } from '@/ui/display/RowLabel';
import { useTone } from '@/ui/look/tones';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { ChapterHeading } from './ChapterHeading';
import { RELIEF_TOPICS, TOPIC_KEYS, type TopicKey } from './reliefTopics';

/** How much of the chip before the chosen one stays in sight. */
const PEEK = 56;

type Choice = { topic: TopicKey; onSelect: (topic: TopicKey) => void };

export function TopicTabs({ topic, onSelect, onShowAll }: Choice & { onShowAll: () => void }) {
  const { t, language } = useLanguage();
  const isCalm = useReducedMotion();
  const row = useRef<ScrollViewHandle>(null);
  // Left edge of each chip within the row, filled in by onLayout. It is a ref and not state, so
  // that storing a measurement causes no new render.
  const chipStarts = useRef(new Map<TopicKey, number>());

  // The sheet may choose a chip that is out of sight.
  useEffect(() => {
    // A chip that starts at 200 scrolls the row to 144; one at 30 would give -26, which is raised
    // to 0. A chip not measured yet counts as 0, so the row stays at its start. With reduced
    // motion the row jumps instead of gliding.
    row.current?.scrollTo({ x: Math.max(0, (chipStarts.current.get(topic) ?? 0) - PEEK), animated: !isCalm });
  }, [topic, isCalm]);

  return (
    <View className="gap-3">
      <ChapterHeading icon={Heart} title={t('wellness.symptomRelief')}>
        <Button label={t('wellness.allTopics')} icon={LayoutGrid} variant="link" size="sm" onPress={onShowAll} />
      </ChapterHeading>
      <SidewaysRow ref={row} accessibilityRole="tablist">
        {TOPIC_KEYS.map((key) => (
          <Chip
            key={key}
            accessibilityRole="tab"
            label={RELIEF_TOPICS[language][key].category}
            icon={RELIEF_TOPICS[language][key].icon}
            variant="soft"
            selected={key === topic}
            onLayout={({ nativeEvent }) => chipStarts.current.set(key, nativeEvent.layout.x)}
            onPress={() => onSelect(key)}
          />
        ))}
      </SidewaysRow>
    </View>
  );
}

export function TopicSheet({ isOpen, topic, onSelect, onClose }: Choice & { isOpen: boolean; onClose: () => void }) {
  const { pick, language } = useLanguage();
  const { strong, soft } = useTone();

  // Pressing the topic that is already chosen also closes the sheet, so a press on a row is always
  // an answer.
  function choose(key: TopicKey) {
    onSelect(key);
    onClose();
  }

  return (
    <SheetFrame
      visible={isOpen}
      onClose={onClose}
      icon={LayoutGrid}
      title={pick('Select Relief Topic', 'सभी राहत विषय चुनें')}
      subtitle={pick('Targeted guidance for specific symptoms', 'विशिष्ट लक्षणों के अनुसार राहत पाएं')}
    >
      <View accessibilityRole="radiogroup" className="gap-1">
        {TOPIC_KEYS.map((key) => {
          const { category, icon } = RELIEF_TOPICS[language][key];
          // A row that is not chosen keeps a transparent border, so its content does not shift
          // when the border becomes visible.
          const isChosen = key === topic;
          return (
            <Touchable
              key={key}
              accessibilityRole="radio"
              aria-checked={isChosen}
              className="flex-row items-center rounded-2xl border py-2 pl-2 pr-4"
              style={isChosen ? { backgroundColor: soft, borderColor: strong } : { borderColor: 'transparent' }}
              onPress={() => choose(key)}
            >
              <RowLabel title={category} icon={icon} tone={isChosen ? 'accent' : 'neutral'} />
              {isChosen && <Check size={18} color={strong} />}
            </Touchable>
          );
        })}
      </View>
    </SheetFrame>
  );
}
