import { fakeSystem } from '@test/device/system';
import { renderInApp, settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { fireEvent, screen } from '@testing-library/react-native';
import { Lock } from 'lucide-react-native';
import { StorageService } from '@/storage/storageService';
import { InfoPage } from './InfoPage';

const page = (
  <InfoPage
    title="Privacy"
    hero={{ icon: Lock, title: 'Miravel', badgeText: '' }}
    sections={[
      {
        icon: Lock,
        title: { en: 'Storage', hi: 'संग्रह' },
        lines: [{ kind: 'bullet', en: 'On the phone', hi: 'फ़ोन पर' }],
      },
    ]}
    contact={{ title: 'Contact', subtitle: 'Write to us', email: 'care@example.com' }}
  />
);

it("shows its sections in the user's language", async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'hi' });
  await renderInApp(page);
  expect(screen.getByRole('header', { name: 'संग्रह' })).toBeOnTheScreen();
  expect(screen.getByText('फ़ोन पर')).toBeOnTheScreen();
});

it('opens the mail composer, and stays usable on a phone that had none', async () => {
  await renderInApp(page);
  for (const unopenable of [['mailto:'], []]) {
    fakeSystem.unopenableLinks = unopenable;
    fireEvent.press(screen.getByText('care@example.com'));
    await settle();
  }
  expect(fakeSystem.openedLinks).toEqual(['mailto:care@example.com']);
});
