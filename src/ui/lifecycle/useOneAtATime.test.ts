import { act, renderHook } from '@testing-library/react-native';
import { useOneAtATime } from './useOneAtATime';

const MISTAKE = new TypeError('undefined is not a function');

it.each([
  ['rejects', () => Promise.reject(MISTAKE)],
  [
    'throws at once',
    () => {
      throw MISTAKE;
    },
  ],
])('logs an action that %s, and is free again', async (_, action) => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const { result } = renderHook(useOneAtATime);
  await act(() => result.current[1](action));
  expect(log).toHaveBeenCalledWith('Action failed:', MISTAKE);
  expect(result.current[0]).toBe(false);
});
