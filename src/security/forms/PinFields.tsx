/*
 * Renders the two controlled inputs for setting a PIN; the parent holds both values, compares them
 * and supplies the error.
 */
import { PIN_LENGTH } from '../lock/lockRules';
import { FieldInput } from './FieldInput';

export type TypedPins = { pin: string; confirmation: string };

const PIN_FIELD = { isPassword: true, keyboardType: 'number-pad', maxLength: PIN_LENGTH, placeholder: '••••' } as const;
/**
 * Strips before cutting, so that other characters don't use up the length: "1a2" becomes "12".
 */
const digitsOf = (text: string) => text.replace(/\D/g, '').slice(0, PIN_LENGTH);

type PinFieldsProps = {
  labels: TypedPins;
  typed: TypedPins;
  /**
   * Shown under the repetition only.
   */
  error?: string;
  /**
   * Receives just the field that changed, for the parent to merge.
   */
  onType: (change: Partial<TypedPins>) => void;
  onSubmit: () => void;
};

/** A new PIN and its repetition. */
export function PinFields({ labels, typed, error, onType, onSubmit }: PinFieldsProps) {
  return (
    <>
      <FieldInput
        {...PIN_FIELD}
        label={labels.pin}
        value={typed.pin}
        onChangeText={(text) => onType({ pin: digitsOf(text) })}
      />
      <FieldInput
        {...PIN_FIELD}
        label={labels.confirmation}
        value={typed.confirmation}
        error={error}
        onChangeText={(text) => onType({ confirmation: digitsOf(text) })}
        onSubmitEditing={() => onSubmit()}
      />
    </>
  );
}
