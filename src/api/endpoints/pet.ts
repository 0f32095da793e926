import { post } from '../requestParts';
import type { Requester } from '../types';

/** The server's copy of the pet state, unchecked: the pet's merge decides what it can use. */
type PetFields = { pet?: Record<string, unknown> | null };

export function petEndpoints(api: Requester) {
  return {
    getPetCompanion: () => api.request<PetFields>('/pet', { silent: true, needsJson: true }),

    selectPetCompanion: (petId: string) =>
      api.request<PetFields>('/pet/select', post({ pet_id: petId }, { silent: true })),

    /** Sends the pet state with its `pendingClaimKeys`; the reply holds the merged state. */
    syncPetCompanion: (state: object) => api.request<PetFields>('/pet/sync', post(state, { silent: true })),
  };
}
