import { fakeSystem } from '@test/device/system';
import { fakeServer } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { AMAZON_ASSOCIATE_TAG } from '@/base/config';
import { PartnersScreen } from './PartnersScreen';

const list = (...data: object[]) => ({ body: { data } });
const CIRCLE = { id: 1, name: 'Sakhi Circle', website_url: 'https://example.org/circle' };

async function open(sponsored: object[], partners: object[]) {
  const server = fakeServer({ 'GET /sponsored': list(...sponsored), 'GET /partners': list(...partners) });
  await renderInApp(<PartnersScreen onBack={jest.fn()} />);
  await wait();
  return server;
}

beforeEach(async () => {
  jest.useFakeTimers();
  // A new session has no cached lists.
  await apiService.setToken(null);
});

it('reports the click of a listing alone, discloses a store link, and says when a link is refused', async () => {
  const server = await open(
    [
      { id: 1, title: 'Heat wrap', cta_url: 'https://WWW.AMAZON.IN/dp/1' },
      { id: 2, type: 'hospital', title: 'City Hospital', cta_text: 'Call', cta_url: 'tel:112' },
    ],
    [CIRCLE],
  );
  for (const text of ['Wellness Product', 'Clinic & Hospital', /^Affiliate links/]) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  await tap('Learn More');
  await tap('Call');
  expect(screen.getByText('Could not open website link.')).toBeOnTheScreen();
  await tap('Community', 'tab');
  await tap('Visit Initiative');

  expect(fakeSystem.openedLinks).toEqual([
    `https://WWW.AMAZON.IN/dp/1?tag=${AMAZON_ASSOCIATE_TAG}`,
    CIRCLE.website_url,
  ]);
  expect(server.sent().filter((route) => route.startsWith('POST'))).toEqual(['POST /sponsored/1/click']);
});

it('tries an empty page again past the cache', async () => {
  const server = await open([], []);
  server.routes['GET /sponsored'] = list({ id: 1, title: 'Dr. Rao' });
  server.routes['GET /partners'] = list(CIRCLE);
  await tap('Try again');
  expect(screen.getByText('Dr. Rao')).toBeOnTheScreen();
  await tap('Community', 'tab');
  expect(screen.getByText('Sakhi Circle')).toBeOnTheScreen();
});
