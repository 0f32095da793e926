import { renderInApp } from '@test/render';
import { storeRecords } from '@test/storeFaults';
import { screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { SharedCycleScreen } from './SharedCycleScreen';

it.each([
  [{}, false, { ring: true, tip: true }],
  [{ share_next_period: false }, false, { ring: false, tip: true }],
  [{ share_fertility: false }, false, { ring: false, tip: true }],
  [{ share_cycle_phase: false }, false, { ring: false, tip: false }],
  [{}, true, { ring: false, tip: true }],
  [{ share_pregnancy: false }, true, { ring: false, tip: false }],
])('with the switches %j and pregnancy %s shows %j', async (permissions, pregnancyMode, shown) => {
  const shared_payload = { nextPeriodDate: '2026-07-01', partnerTip: 'Bring tea.', pregnancyMode };
  storeRecords({ [STORAGE_KEYS.PARTNER_CYCLE_DATA]: { permissions, shared_payload } });
  await renderInApp(<SharedCycleScreen onOpenSidebar={() => {}} />);
  expect({ ring: !!screen.queryByTestId('cycle-ring'), tip: !!screen.queryByText('Bring tea.') }).toEqual(shown);
});
