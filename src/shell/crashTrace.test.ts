import { installCrashTrace } from './crashTrace';

it('logs an uncaught error and still hands it to the platform', () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  const previous = jest.fn();
  const setGlobalHandler = jest.fn();
  const error = { name: 'TypeError', message: 'broken' };

  installCrashTrace({ getGlobalHandler: () => previous, setGlobalHandler });
  setGlobalHandler.mock.lastCall[0](error, true);

  expect(log.mock.calls.flat()).toEqual([
    '=================== GLOBAL CRASH TRACE ===================',
    'NAME: TypeError',
    'MESSAGE: broken',
    'STACK:\nNo stack available',
    '='.repeat(58),
  ]);
  expect(previous).toHaveBeenCalledWith(error, true);
});
