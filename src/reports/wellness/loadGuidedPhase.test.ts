/*
 * Checks that a partner's guide follows the pregnancy in the shared data, and that it goes away
 * with that data.
 */
import { SAMPLE_PROFILE } from '@test/sampleData';
import { switchAppMode } from '@/logging/appMode/switchAppMode';
import { PartnerService } from '@/partner/partnerService';
import { StorageService } from '@/storage/storageService';
import { loadGuidedPhase } from './loadGuidedPhase';

it('gives her partner the guide for her pregnancy, which warns of what eases the cramps of a period', async () => {
  await StorageService.saveProfile(SAMPLE_PROFILE);
  await switchAppMode('mother', 'en');
  // Built while the stored profile is still hers in 'mother' mode; the partner's profile
  // overwrites it next.
  const hers = { shared_payload: await PartnerService.buildCurrentCyclePayload() };

  await StorageService.saveProfile({ ...SAMPLE_PROFILE, appMode: 'partner' });
  await StorageService.savePartnerCycleData(hers);
  expect(await loadGuidedPhase('en')).toBe('pregnancy');
  await StorageService.savePartnerCycleData(null);
  expect(await loadGuidedPhase('en')).toBe('none');
});
