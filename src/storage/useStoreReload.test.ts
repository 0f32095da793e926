import { act, renderHook } from '@testing-library/react-native';
import { StorageService } from './storageService';
import { useStoreLoad, useStoreReload } from './useStoreReload';

it('lets only the latest load through, and stops loading once closed', async () => {
  const answers: ((value: string) => void)[] = [];
  const { result, unmount } = renderHook(() => useStoreReload(() => new Promise<string>((end) => answers.push(end))));
  StorageService.notifyListeners();
  expect(result.current).toBeUndefined();
  await act(async () => answers[1]?.('new'));
  await act(async () => answers[0]?.('old'));
  expect(result.current).toBe('new');
  unmount();
  StorageService.notifyListeners();
  expect(answers).toHaveLength(2);
});

it('loads again for a new key, not for a new render', async () => {
  const load = jest.fn(async (day: string) => day);
  const { result, rerender } = renderHook((day: string) => useStoreReload(() => load(day), day), {
    initialProps: 'Monday',
  });
  await act(async () => rerender('Monday'));
  await act(async () => rerender('Tuesday'));
  expect([result.current, load.mock.calls.length]).toEqual(['Tuesday', 2]);
});

it('keeps its value through a failed load and recovers on a reload', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const load = jest.fn().mockResolvedValueOnce(1).mockRejectedValueOnce(new Error('failed')).mockResolvedValue(2);
  const { result } = renderHook(() => useStoreLoad(load));
  await act(async () => {});
  await act(async () => StorageService.notifyListeners());
  expect(result.current).toMatchObject({ value: 1, hasFailed: true });
  await act(result.current.reload);
  expect(result.current).toMatchObject({ value: 2, hasFailed: false });
});
