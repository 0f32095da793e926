/*
 * Renders the dashboard card once for each sample state, from no pet chosen to a very high level.
 * Each card sits in its own context provider, which lays the sample over the live companion value,
 * so the card reads it as it would the real one.
 */
import { PetCompanionContext, usePetCompanion } from '@/pet/PetCompanionProvider';
import { PetDashboardCard } from '@/pet/PetDashboardCard';
import { PET_CATALOG } from '@/pet/petCatalog';
import { computeLevelProgress } from '@/pet/progression';
import { doNothing, Specimen } from './Specimen';

/**
 * The pet also serves as React key, with 'none' for null, so no two samples may share one.
 */
const SAMPLES = [
  { selectedPet: null, emotionalState: 'calm', xp: 0, affectionPoints: 0, canClaimDaily: true },
  { selectedPet: 'ziru', emotionalState: 'sleepy', xp: 300, affectionPoints: 64, canClaimDaily: true },
  { selectedPet: 'mimi', emotionalState: 'calm', xp: 0, affectionPoints: 0, canClaimDaily: false },
  { selectedPet: 'rosie', emotionalState: 'playful', xp: 250_000, affectionPoints: 12_480, canClaimDaily: true },
] as const;

export function Pets() {
  // Supplies whatever the samples leave out. The level progress is worked out anew from the
  // sample's xp, or the card would pair sample points with the live level.
  const live = usePetCompanion();
  return (
    <Specimen name="PetDashboardCard">
      {SAMPLES.map(({ canClaimDaily, ...state }) => (
        <PetCompanionContext
          key={state.selectedPet ?? 'none'}
          value={{
            ...live,
            petState: { ...live.petState, ...state },
            activePetSpec: state.selectedPet && PET_CATALOG[state.selectedPet],
            levelProgress: computeLevelProgress(state.xp),
            canClaimDaily,
          }}
        >
          <PetDashboardCard onOpenCompanion={doNothing} onSelectCompanion={doNothing} />
        </PetCompanionContext>
      ))}
    </Specimen>
  );
}
