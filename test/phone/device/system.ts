import { createHash, randomFillSync, randomUUID } from 'node:crypto';
import type { Answers } from '../bridge';
import type { Device } from './device';

const FOLDER = 'file:///data/user/0/app';

type FileObject = { uri: string };

const bytesOf = ({ buffer, byteOffset, byteLength }: ArrayBufferView) => new Uint8Array(buffer, byteOffset, byteLength);

export function systemAnswers(device: Device): Answers {
  const { secrets, files } = device;
  const permission = (name: string, isAsking: boolean) => () => {
    if (isAsking) device.asked.add(name);
    const granted = device.asked.has(name) && device.isPermissionGiven;
    const status = granted ? 'granted' : device.asked.has(name) ? 'denied' : 'undetermined';
    return { granted, status, canAskAgain: status === 'undetermined', expires: 'never' };
  };

  function write(uri: string, text: string) {
    if (device.isDiskFull) throw new Error('write failed: ENOSPC (No space left on device)');
    files.set(uri, text);
  }
  function read(uri: string) {
    const text = files.get(uri);
    if (text === undefined) throw new Error(`${uri}: open failed: ENOENT (No such file or directory)`);
    return text;
  }

  return {
    'ExpoCrypto.getRandomValues': (bytes: ArrayBufferView) => void randomFillSync(bytesOf(bytes)),
    'ExpoCrypto.randomUUID': () => randomUUID(),
    'ExpoCrypto.digest': (algorithm: string, output: ArrayBufferView, data: ArrayBufferView) =>
      bytesOf(output).set(createHash(algorithm.replace('-', '')).update(bytesOf(data)).digest()),

    'ExpoSecureStore.getValueWithKeyAsync': (key: string) => secrets.get(key) ?? null,
    'ExpoSecureStore.setValueWithKeyAsync': (value: string, key: string) => void secrets.set(key, value),
    'ExpoSecureStore.deleteValueWithKeyAsync': (key: string) => void secrets.delete(key),

    'ExpoFetchModule.NativeRequest.start'() {
      throw new Error('This phone has no connection.');
    },

    'ExpoFontLoader.getLoadedFonts': () => [],
    'ExpoAsset.downloadAsync': (uri: string) => uri,

    'FileSystem.documentDirectory': `${FOLDER}/files/`,
    'FileSystem.cacheDirectory': `${FOLDER}/cache/`,
    'FileSystem.FileSystemFile.uri': ({ given: [uri] }: { given: string[] }) => uri,
    'FileSystem.FileSystemDirectory.uri': ({ given: [uri] }: { given: string[] }) => uri,
    'FileSystem.FileSystemFile.create': ({ uri }: FileObject) => write(uri, ''),
    'FileSystem.FileSystemFile.write': ({ uri }: FileObject, text: string) => write(uri, text),
    'FileSystem.FileSystemFile.text': ({ uri }: FileObject) => read(uri),
    'FileSystem.FileSystemFile.copy': ({ uri }: FileObject, target: FileObject) => write(target.uri, read(uri)),
    'FileSystem.FileSystemFile.delete': ({ uri }: FileObject) => void files.delete(uri),
    'FileSystem.FileSystemDirectory.listAsRecords': ({ uri }: FileObject) =>
      [...files.keys()].filter((file) => file.startsWith(uri)).map((file) => ({ isDirectory: false, uri: file })),

    'ExpoNotificationPermissionsModule.getPermissionsAsync': permission('notifications', false),
    'ExpoNotificationPermissionsModule.requestPermissionsAsync': permission('notifications', true),
    'ExpoContactsNext.getPermissionsAsync': permission('contacts', false),
    'ExpoContactsNext.requestPermissionsAsync': permission('contacts', true),

    'ExpoNotificationScheduler.scheduleNotificationAsync'(id: string, content: object, trigger: object | null) {
      device.alarms.set(id, JSON.parse(JSON.stringify({ content, trigger })));
      return id;
    },
    'ExpoNotificationScheduler.cancelScheduledNotificationAsync': (id: string) => void device.alarms.delete(id),
    'ExpoNotificationScheduler.cancelAllScheduledNotificationsAsync': () => device.alarms.clear(),

    'ExpoSharing.shareAsync': (uri: string) => void device.handedOver.push(uri),
    'ExpoLocalAuthentication.hasHardwareAsync': () => false,
    'ExpoLocalAuthentication.isEnrolledAsync': () => false,
    'ExpoSMS.isAvailableAsync': () => false,
  };
}
