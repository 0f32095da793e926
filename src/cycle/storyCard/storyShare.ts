import type { View } from 'react-native';
import { WEB_URL } from '@/base/config';
import { share } from '@/platform/share';
import { viewCapture } from '@/platform/viewCapture';
import type { StoryCardPayload } from './payload';

/** English in both languages, apart from the payload's own texts. */
function storyText(payload: StoryCardPayload): string {
  switch (payload.type) {
    case 'myth':
      return `${payload.myth}\n✅ ${payload.fact}\n— Miravel Care 🌸 (${WEB_URL})`;
    case 'streak':
      return `🔥 ${payload.streakDays}-Day Care Streak on Miravel Care! ${WEB_URL}`;
    case 'partner': {
      const { cycleDay, phaseName, careTip } = payload;
      return `🌸 ${cycleDay ? `Cycle Day ${cycleDay} (${phaseName})` : phaseName} — ${careTip} ${WEB_URL}`;
    }
  }
}

/** Shares a picture of the card, or a text where there is no card to capture or no way to share a file. */
export async function shareStory(card: View | null, payload: StoryCardPayload, isHi: boolean): Promise<void> {
  const picture = card && (await viewCapture.toPng(card));
  if (picture && (await share.canShareFiles())) {
    const dialogTitle = isHi ? 'मिरावेल केयर कार्ड शेयर करें' : 'Share Miravel Care Card';
    await share.file(picture, { mimeType: 'image/png', dialogTitle });
  } else {
    await share.text(storyText(payload));
  }
}
