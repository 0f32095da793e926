import { fakeFiles } from '@test/device/files';
import { fakeSystem, pressBackKey } from '@test/device/system';
import { fakeServer, lateAnswer } from '@test/fakeServer';
import { doubleTap, doubleTapWhileBusy, renderInApp, tap, wait } from '@test/render';
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { Check } from 'lucide-react-native';
import { apiService } from '@/api/apiService';
import { clipboard } from '@/platform/clipboard';
import { share } from '@/platform/share';
import { StoreScreen } from './StoreScreen';

const WRAP = {
  id: 7,
  is_active: true,
  type: 'partner_gift',
  title: 'Warm wrap',
  price_display: '₹499',
  discount_code: 'WARM10',
  banner_image: 'https://example.org/wrap.png',
  cta_url: 'https://example.org/wrap',
  clicks_count: 100,
};
const LISTINGS = { body: { data: [WRAP] } };

async function open(routes: Parameters<typeof fakeServer>[0] = { 'GET /sponsored': LISTINGS }) {
  fakeServer(routes);
  await renderInApp(<StoreScreen onOpenSidebar={jest.fn()} />);
  await wait();
}

async function search(text: string) {
  fireEvent.changeText(screen.getByPlaceholderText(/^Search/), text);
  await wait();
}

beforeEach(async () => {
  jest.useFakeTimers();
  // A new session has no cached lists.
  await apiService.setToken(null);
});

it('shows the curated products while the server hangs, and its listings later without losing a heart', async () => {
  const late = lateAnswer();
  await open({ 'GET /sponsored': late.route });
  expect(screen.getByText('Curating your picks...')).toBeOnTheScreen();
  await wait(1500);
  await search('sanitary');
  await tap('Save item');

  late.answer(LISTINGS);
  await wait();
  expect(screen.getByRole('button', { name: 'Saved to Favorites' })).toBeOnTheScreen();
  await tap('Show All Products');
  expect(screen.getByText('Warm wrap')).toBeOnTheScreen();
});

it('lets two quick taps on a heart both count, and leads out of the empty saved view', async () => {
  await open();
  await search('warm wrap');
  fireEvent.press(screen.getByRole('button', { name: 'Save item' }));
  await tap('Save item');
  expect(screen.getByText('Removed from Saved')).toBeOnTheScreen();

  await search('');
  fireEvent.press(screen.getByLabelText('Saved'));
  expect(screen.getByText('No saved items yet')).toBeOnTheScreen();
  await tap('Show All Products');
  expect(screen.getByTestId('spotlight')).toBeOnTheScreen();
});

it('takes one product out of the saved view at a double tap', async () => {
  await open();
  const hearts = (name: string) => screen.queryAllByRole('button', { name });
  for (const heart of hearts('Save item').slice(-2)) fireEvent.press(heart);
  await wait();
  fireEvent.press(screen.getByLabelText('Saved'));
  await doubleTap('Saved to Favorites');
  expect(hearts('Saved to Favorites')).toHaveLength(1);
  await doubleTapWhileBusy('Saved to Favorites');
  expect(hearts('Saved to Favorites')).toHaveLength(0);
});

it('marks a copied code for a moment, and only when it was copied', async () => {
  await open();
  await tap('Warm wrap');
  const marks = () => within(screen.getByRole('button', { name: 'WARM10' })).UNSAFE_queryAllByType(Check).length;
  jest.spyOn(clipboard, 'copy').mockResolvedValueOnce(false);
  await tap('WARM10');
  expect(screen.getByText("Couldn't copy the code: WARM10")).toBeOnTheScreen();
  expect(marks()).toBe(0);

  await tap('WARM10');
  expect(screen.getByText('WARM10 — Code copied! Apply at checkout')).toBeOnTheScreen();
  expect([fakeFiles.clipboard, marks()]).toEqual(['WARM10', 1]);
  await wait(2200);
  expect(marks()).toBe(0);
});

it('shares a product with price and link, and says when sharing or opening fails', async () => {
  await open();
  await tap('Warm wrap');
  await tap('Share Product');
  expect(fakeFiles.sharedTexts).toEqual([
    { title: 'Warm wrap', message: expect.stringMatching(/: Warm wrap \(₹499\)\nhttps:\/\/example.org\/wrap$/) },
  ]);

  jest.spyOn(share, 'text').mockRejectedValue(new Error('No sheet'));
  await tap('Share Product');
  expect(screen.getByText("This product couldn't be shared.")).toBeOnTheScreen();

  fakeSystem.unopenableLinks = ['https:'];
  await tap('View on Amazon');
  expect(screen.getByText('Could Not Open Link')).toBeOnTheScreen();
});

it('closes the details with one back press, also after a similar product', async () => {
  await open();
  await tap('Warm wrap');
  expect(screen.queryByRole('button', { name: 'All' })).toBeNull();
  await tap(/Heating Pad/);
  expect(screen.getByRole('header', { name: /Heating Pad/ })).toBeOnTheScreen();

  act(pressBackKey);
  expect(screen.queryByText('Product Details')).toBeNull();
  expect(screen.getByRole('button', { name: 'All' })).toBeOnTheScreen();
  expect(fakeSystem.hasExited).toBe(false);
});

it('draws the stage in place of a broken banner', async () => {
  await open();
  await search('warm wrap');
  fireEvent(screen.getByTestId('product-banner'), 'load');
  expect(screen.queryByText('Care Pick')).toBeNull();
  fireEvent(screen.getByTestId('product-banner'), 'error');
  expect(screen.queryByTestId('product-banner')).toBeNull();
  expect(screen.getByText('Care Pick')).toBeOnTheScreen();
});
