/*
 * Answers calls to Expo's modules for secure storage, cryptography, permissions, contacts,
 * messages, the clipboard and fingerprints. What must last between calls lives on `device`, while
 * hashes and random values are real ones from Node. Byte results are written into the buffers that
 * the script passes in.
 */
import { createHash, randomFillSync, randomUUID } from 'node:crypto';
import type { Answers } from '../bridge';
import type { Device } from './device';

/**
 * Gives a view of the same memory, not a copy, so what is written to it reaches the script's own
 * buffer. The offset matters: a view of 16 bytes that starts at 8 covers bytes 8 to 23 and leaves
 * the rest alone.
 */
const bytesOf = ({ buffer, byteOffset, byteLength }: ArrayBufferView) => new Uint8Array(buffer, byteOffset, byteLength);

/** What she has answered so far; `isAsking` shows her the question, unless she has decided. */
function permission(device: Device, name: string, isAsking = false) {
  return () => {
    // Must come before `granted` is worked out, so that the request itself already gives her
    // decision. With `isPermissionGiven` false, the status goes from `undetermined` to `denied`,
    // and `canAskAgain` from true to false. The get and request answers of one name share this
    // set.
    if (isAsking) device.asked.add(name);
    const granted = device.asked.has(name) && device.isPermissionGiven;
    const status = granted ? 'granted' : device.asked.has(name) ? 'denied' : 'undetermined';
    return { granted, status, canAskAgain: status === 'undetermined', expires: 'never' };
  };
}

export function systemAnswers(device: Device): Answers {
  const { secrets } = device;
  return {
    'ExpoSecureStore.getValueWithKeyAsync': (key: string) => secrets.get(key) ?? null,
    'ExpoSecureStore.setValueWithKeyAsync': (value: string, key: string) => void secrets.set(key, value),
    'ExpoSecureStore.deleteValueWithKeyAsync': (key: string) => void secrets.delete(key),

    'ExpoCrypto.getRandomValues': (bytes: ArrayBufferView) => void randomFillSync(bytesOf(bytes)),
    'ExpoCrypto.randomUUID': () => randomUUID(),
    'ExpoCrypto.digest': (algorithm: string, output: ArrayBufferView, data: ArrayBufferView) =>
      bytesOf(output).set(createHash(algorithm.replace('-', '')).update(bytesOf(data)).digest()),

    'ExpoNotificationPermissionsModule.getPermissionsAsync': permission(device, 'notifications'),
    'ExpoNotificationPermissionsModule.requestPermissionsAsync': permission(device, 'notifications', true),
    'ExpoContactsNext.getPermissionsAsync': permission(device, 'contacts'),
    'ExpoContactsNext.requestPermissionsAsync': permission(device, 'contacts', true),
    'ExpoContactsNext.Contact.getAllDetails': () => device.contacts,

    'ExpoSMS.isAvailableAsync': () => true,
    'ExpoSMS.sendSMSAsync'(_numbers: string[], message: string) {
      device.handedOver.push(message);
      // Expo gives `unknown` on Android, where it can't tell whether the message was sent.
      return { result: 'unknown' };
    },
    'ExpoClipboard.setStringAsync'(text: string) {
      device.handedOver.push(text);
      return true;
    },
    'ExpoLocalAuthentication.hasHardwareAsync': () => true,
    'ExpoLocalAuthentication.isEnrolledAsync': () => device.hasFingerprint,
    'ExpoLocalAuthentication.authenticateAsync': () => ({ success: device.hasFingerprint }),
  };
}
