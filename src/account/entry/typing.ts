import { useRef } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

const VERBATIM = { autoCapitalize: 'none', autoCorrect: false } as const;

/** What the keyboard and a password manager are told about each kind of field. */
export const ENTRIES = {
  name: { autoCapitalize: 'words', autoComplete: 'name' },
  email: { ...VERBATIM, keyboardType: 'email-address', autoComplete: 'email' },
  password: { ...VERBATIM, autoComplete: 'current-password' },
  newPassword: { ...VERBATIM, autoComplete: 'new-password' },
} satisfies Record<string, TextInputProps>;

/** Gives each field the properties by which the keyboard's own key leads to the next, and submits on the last. */
export function useFieldChain<Id extends string>(ids: readonly Id[], onSubmit?: () => void) {
  const inputs = useRef<Partial<Record<Id, TextInput | null>>>({});
  return (id: Id) => {
    const nextId = ids[ids.indexOf(id) + 1];
    return {
      ref(input: TextInput | null) {
        inputs.current[id] = input;
      },
      returnKeyType: nextId ? 'next' : 'done',
      submitBehavior: nextId ? 'submit' : 'blurAndSubmit',
      onSubmitEditing: () => (nextId ? inputs.current[nextId]?.focus() : onSubmit?.()),
    } as const;
  };
}
