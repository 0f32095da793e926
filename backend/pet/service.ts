import { atFirstMeeting, mergePetStates, NEVER } from '@/pet/merge';
import type { PetId } from '@/pet/petCatalog';
import { completePetState } from '@/pet/petFields';
import { createInitialPetState } from '@/pet/progression';
import type { PetState } from '@/pet/types';
import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';

/** Claim keys are never pruned: a day on which every reward is taken adds about a kilobyte. */
export const MAX_PET_BYTES = 4 * 2 ** 20;

/** Ten years of every activity on every day make 22,000. Many keys cost far more than many bytes. */
export const MAX_ACTIVITY_COUNTS = 50_000;

/** Older than anything a phone can send, so it wins no choice in a merge. */
const blankPet = () => createInitialPetState(new Date(NEVER));

export function createPetService({ db, now }: Context) {
  function changePet(accountId: number, change: (stored: PetState) => PetState): Promise<PetState> {
    return db.transaction(async () => {
      // The idle update locks the row, also when two phones both bring the account's first pet.
      const { state } = await db.one<{ state: PetState }>`
        INSERT INTO pets (account_id, state) VALUES (${accountId}, ${JSON.stringify(blankPet())})
        ON CONFLICT (account_id) DO UPDATE SET account_id = excluded.account_id
        RETURNING state`;
      const changed = change(state);
      const json = JSON.stringify(changed);
      // A merge only ever adds, so a limit on each request wouldn't bound what is kept.
      const counts = Object.keys(changed.interactionStats.dailyActivityCounts).length;
      if (counts > MAX_ACTIVITY_COUNTS || Buffer.byteLength(json) > MAX_PET_BYTES) {
        throw new HttpError(413, 'Your companion is too large to be saved.');
      }
      await db.run`UPDATE pets SET state = ${json} WHERE account_id = ${accountId}`;
      return changed;
    });
  }

  return {
    async find(accountId: number): Promise<PetState | null> {
      const row = await db.first<{ state: PetState }>`SELECT state FROM pets WHERE account_id = ${accountId}`;
      return row?.state ?? null;
    },

    /** Leaves `updatedAt` alone: stamped now, this copy would beat the push that follows, outfit and all. */
    select: (accountId: number, petId: PetId) => changePet(accountId, (stored) => ({ ...stored, selectedPet: petId })),

    /** The push's `pendingClaimKeys` need no keeping: the state's own claim keys include them. */
    sync: (accountId: number, pushed: object) =>
      changePet(accountId, (stored) =>
        mergePetStates(atFirstMeeting(completePetState(pushed, blankPet()), stored), stored, now()),
      ),
  };
}
