import { failNextRead, failNextWrite, storeRecords } from '@test/storeFaults';
import { loadLogicStoryProgress, saveLogicStoryProgress } from './storyProgress';

const clear = (chapter: number) =>
  saveLogicStoryProgress((progress) => ({
    ...progress,
    lanternClearedChapters: [...progress.lanternClearedChapters, chapter],
  }));

it('a field of the wrong kind gives its own default', async () => {
  storeRecords({
    '@miravel_logic_story_progress': {
      cycle2048MaxTile: '64',
      cipherSolvedCaseIds: 1,
      lanternClearedChapters: [3],
      other: 1,
    },
  });
  expect(await loadLogicStoryProgress()).toEqual({
    cycle2048MaxTile: 2,
    cipherSolvedCaseIds: [],
    lanternClearedChapters: [3],
  });
});

it.each([failNextRead, failNextWrite])(
  'overlapping saves both count, and a failing store takes neither away (%#)',
  async (fail) => {
    await Promise.all([clear(1), clear(2)]);
    fail();
    expect((await clear(3)).lanternClearedChapters).toContain(3);
    expect((await loadLogicStoryProgress()).lanternClearedChapters).toEqual([1, 2]);
  },
);
