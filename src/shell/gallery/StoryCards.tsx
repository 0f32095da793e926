/*
 * Offers one button per type of story card and opens the modal with the sample behind it. The
 * chosen payload is the only state: it is both the content of the modal and the sign that it is
 * open, so closing means clearing it.
 */
import { useState } from 'react';
import { StoryCardModal, type StoryCardPayload } from '@/cycle/storyCard/StoryCardModal';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Specimen } from './Specimen';

export function StoryCards() {
  const { isHi, pick } = useLanguage();
  const [payload, setPayload] = useState<StoryCardPayload>();
  // Built on each render because the texts depend on the language. A payload already chosen keeps
  // the words it was picked with. The type is the key of the button, so each may occur once.
  const samples: StoryCardPayload[] = [
    {
      type: 'partner',
      cycleDay: 24,
      phaseName: pick('Luteal Phase', 'ल्यूटियल चरण'),
      careTip: pick('A warm drink and a quiet evening go a long way today.', 'आज गर्म चाय और एक शांत शाम बहुत सुकून देगी।'),
      festivalGreeting: pick('Happy Diwali! 🪔', 'शुभ दीपावली! 🪔'),
    },
    { type: 'streak', streakDays: 128, completedTodos: 42, bonusCoins: 350 },
    {
      type: 'myth',
      tag: pick('Movement & Exercise', 'व्यायाम'),
      myth: pick('You should not exercise during your period.', 'पीरियड में व्यायाम नहीं करना चाहिए।'),
      fact: pick(
        'Gentle movement is safe, and often eases cramps and lifts the mood.',
        'हल्का व्यायाम सुरक्षित है; इससे अक्सर ऐंठन कम होती है और मन बेहतर रहता है।',
      ),
    },
  ];

  return (
    <Specimen name="StoryCardModal" inRow>
      {samples.map((sample) => (
        <Button key={sample.type} label={`${sample.type} card`} variant="soft" onPress={() => setPayload(sample)} />
      ))}
      <StoryCardModal visible={Boolean(payload)} payload={payload} isHi={isHi} onClose={() => setPayload(undefined)} />
    </Specimen>
  );
}
