import { useLanguage } from '@/i18n/LanguageProvider';
import type { PetSpec } from './petCatalog';

/** What a companion is called in the language in force. */
export function usePetWords(pet: PetSpec) {
  const { pick } = useLanguage();
  return {
    name: pick(pet.name, pet.nameHi),
    species: pick(pet.species, pet.speciesHi),
    fullName: pick(`${pet.name} the ${pet.species}`, `${pet.nameHi} (${pet.speciesHi})`),
    personality: pick(pet.personalityEn, pet.personalityHi),
  };
}
