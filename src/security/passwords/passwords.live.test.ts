import { type LiveServer, startLiveServer } from '@test/liveServer';
import { newPhone } from '@test/phones';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { sync } from '@test/syncedPhones';
import { openNote } from './keyring';

let server: LiveServer;

beforeAll(async () => {
  server = await startLiveServer();
});

afterAll(() => server.stop());

const diaryPhone = () => newPhone(server, (): typeof import('./passwordService') => require('./passwordService'));
type Phone = ReturnType<typeof diaryPhone>;

async function startDiary(phone: Phone, password: string, text: string) {
  await phone.PasswordService.setPassword(password);
  return phone.StorageService.saveEncryptedNote(text, text, password);
}

async function readDiary(phone: Phone, password: string) {
  const passwords = (await phone.PasswordService.unlock(password)) ?? [];
  const notes = await phone.StorageService.getEncryptedNotes();
  return notes.map((note) => openNote(note.encryptedContent, passwords) ?? 'shut').sort();
}

it('two phones with different first passwords end with every note readable on both', async () => {
  const [one, other] = [diaryPhone(), diaryPhone()];
  await one.StorageService.saveProfile(SAMPLE_PROFILE);
  const email = await one.register();
  await one.CloudSyncService.restoreOnEmailLogin();
  await other.signIn(email);
  await other.CloudSyncService.restoreOnEmailLogin();

  const notes = { Rose: await startDiary(one, 'Rose', 'On the bus'), Lily: await startDiary(other, 'Lily', 'At home') };
  await sync(one, other, one);

  const [winner, loser] = (await one.PasswordService.unlock('Rose'))
    ? (['Rose', 'Lily'] as const)
    : (['Lily', 'Rose'] as const);
  expect(await other.PasswordService.unlock(loser)).toBeNull();
  expect(await readDiary(other, winner)).toEqual([notes[winner].title, 'shut']);

  await one.PasswordService.addEarlierPassword([winner], loser, notes[loser].encryptedContent);
  await sync(one, other);
  for (const phone of [one, other]) expect(await readDiary(phone, winner)).toEqual(['At home', 'On the bus']);
});
