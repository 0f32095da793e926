import { fakeAds } from '@test/device/ads';
import { fakeServer } from '@test/fakeServer';
import { renderInApp, tap, wait } from '@test/render';
import { screen } from '@testing-library/react-native';
import { PetCompanionProvider } from '@/pet/PetCompanionProvider';
import { petCompanionService } from '@/pet/petCompanionService';
import { CareUpgradesScreen } from './CareUpgradesScreen';

it('gives the treat for every ad that is watched to its end, and for no other', async () => {
  jest.useFakeTimers();
  fakeServer();
  const grant = jest.spyOn(petCompanionService, 'grantBonusReward');
  await renderInApp(
    <PetCompanionProvider>
      <CareUpgradesScreen onBack={jest.fn()} />
    </PetCompanionProvider>,
  );

  await tap('Watch Short Ad for Free Bonus');
  // at(-1) takes the newest ad in the list, because ads from earlier taps stay in it.
  fakeAds.rewarded.at(-1)?.emit('closed');
  await wait();
  expect(screen.getByText('Watch the full ad to claim your bonus reward.')).toBeOnTheScreen();
  expect(grant).not.toHaveBeenCalled();

  // Six ads in a row must bring six grants, so a limit of five a day would fail here.
  for (let ad = 1; ad <= 6; ad++) {
    await tap('Watch Short Ad for Free Bonus');
    fakeAds.rewarded.at(-1)?.watchToTheEnd();
    await wait();
  }
  expect(grant).toHaveBeenCalledTimes(6);
  expect(grant).toHaveBeenLastCalledWith(expect.objectContaining({ xpDelta: 30, affectionDelta: 15 }));
  expect(screen.getByText('Bonus reward unlocked!')).toBeOnTheScreen();
});
