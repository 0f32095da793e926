/*
 * Runs the platform wrappers against fakes of the device's modules, and checks both what reaches a
 * fake and what the wrapper hands back. Several tests change a fake halfway, to compare the same
 * call before and after, so the order of lines within them matters.
 */
import { fakeFiles, offerFileToPicker } from '@test/device/files';
import { fakeNotifications } from '@test/device/notifications';
import { fakeAccelerometer, fakeBiometrics } from '@test/device/sensors';
import { fakeSystem, moveAppTo } from '@test/device/system';
import { fakeWidgets } from '@test/device/widgets';
import { accelerometer } from './accelerometer';
import { appState } from './appState';
import { biometrics } from './biometrics';
import { files } from './files';
import { keyValueStore } from './keyValueStore';
import { notifications } from './notifications';
import { pickers } from './pickers';
import { protectedStorage } from './protectedStorage';
import { share } from './share';
import { systemAlert } from './systemAlert';
import { widgetModule } from './widgetModule';

it('keeps secrets under names that the keystore refuses, apart from each other and from the records', async () => {
  // These names would collide under a careless encoding: replacing "@" by "_" gives the second,
  // and writing it as its hex code between dots gives the third.
  const names = ['@secret', '_secret', '.40.secret'];
  for (const name of names) await protectedStorage.setItem(name, `value of ${name}`);
  await protectedStorage.removeItem('_secret');

  // getItem is passed on bare, so it has to work without its object and ignore the index and array
  // that map adds.
  expect(await Promise.all(names.map(protectedStorage.getItem))).toEqual([
    'value of @secret',
    null,
    'value of .40.secret',
  ]);
  // Secrets must not show up among the keys of the ordinary store.
  expect(await keyValueStore.getAllKeys()).toEqual([]);
});

it('names the channel in the trigger of immediate, dated and daily notifications', async () => {
  const request = { title: 'Water', body: 'A glass?', channelId: 'care', color: '#E91E63' };
  const date = new Date(2030, 0, 1);
  await notifications.present(request);
  await notifications.schedule({ ...request, identifier: 'once' }, { date });
  await notifications.schedule({ ...request, identifier: 'daily' }, { hour: 20, minute: 5 });

  // The immediate notification comes first, then the scheduled ones in the order they were made.
  // Even the immediate one needs a trigger, as that is where the channel is named.
  expect([...fakeNotifications.shown, ...fakeNotifications.scheduled.values()].map(({ trigger }) => trigger)).toEqual([
    { channelId: 'care' },
    { channelId: 'care', type: 'date', date },
    { channelId: 'care', type: 'daily', hour: 20, minute: 5 },
  ]);
});

it('leaves the sensor off when its listener goes while it is still being loaded', async () => {
  // Subscribes and stops in one go, before the sensor's module can have loaded.
  accelerometer.subscribe(160, () => {})();
  const stop = accelerometer.subscribe(160, () => {});
  // Gives both pending loads time to finish. Counting sooner could miss a listener that the
  // stopped subscription adds late.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(fakeAccelerometer.listeners.size).toBe(1);

  stop();
  expect(fakeAccelerometer.listeners.size).toBe(0);
});

it('offers biometrics only once one is enrolled', async () => {
  expect(await biometrics.isAvailable()).toBe(true);
  // Nothing is remembered from the first answer: isAvailable asks the device at each call, so a
  // change in enrolment shows at once.
  fakeBiometrics.isEnrolled = false;
  expect(await biometrics.isAvailable()).toBe(false);
});

it('keeps a picked file among the documents, and gives nothing for a cancelled picker', async () => {
  expect(await pickers.pickImage()).toBeNull();
  offerFileToPicker('me.png', 'pixels');
  const picked = await pickers.pickImage();

  // The copy takes the name given here, not the picked "me.png". The empty fallback only satisfies
  // the type; the pick is expected to have an address.
  const kept = await files.copy(picked?.uri ?? '', 'documents', 'avatar.png');
  expect([kept, await files.readText(kept)]).toEqual(['file:///documents/avatar.png', 'pixels']);
});

it('tells a dismissed share sheet from a used one', async () => {
  expect(await share.text('Hello')).toBe(true);
  fakeFiles.dismissesShareSheet = true;
  expect(await share.text('Hello')).toBe(false);
});

it('does nothing on a phone without widgets', async () => {
  await widgetModule.updateWidgetData({ cycleDay: 3 });
  fakeWidgets.isPresent = false;
  await widgetModule.updateWidgetData({ cycleDay: 4 });

  expect(await widgetModule.getPendingWidgetActions()).toBeNull();
  // The value 3 was written while the widgets were there; the later 4 is dropped without an error.
  expect(fakeWidgets.values).toEqual({ cycleDay: 3 });
});

it("shows a phone's own alert, even where a presenter is named", () => {
  const presenter = jest.fn();
  const undo = systemAlert.setPresenter(presenter);
  systemAlert.show('Enjoying the app?');
  // Taken back before the checks, so that a failing one can't leave the presenter set for other
  // tests.
  undo();

  expect(fakeSystem.alerts).toMatchObject([{ title: 'Enjoying the app?' }]);
  expect(presenter).not.toHaveBeenCalled();
});

it('reports returns to the foreground until the listener goes', () => {
  const listener = jest.fn();
  const stop = appState.onForeground(listener);
  moveAppTo('background');
  moveAppTo('active');
  stop();
  moveAppTo('active');

  // One call for the whole round trip: going to the background isn't reported, and neither is what
  // follows stop().
  expect(listener).toHaveBeenCalledTimes(1);
});
