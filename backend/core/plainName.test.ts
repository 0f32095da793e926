import assert from 'node:assert/strict';
import { test } from 'node:test';
import { plainName, publicName } from './plainName';

test('a letter calls its sender by one word, whatever an account is named', () => {
  for (const [name, word] of [
    ['Asha Rao', 'Asha'],
    ['S. Priya', 'Priya'],
    ['आशा शर्मा', 'आशा'],
    ['க. செல்வி', 'செல்வி'],
    ['Maria D’Souza', 'Maria'],
    ["D'Souza", "D'Souza"],
    ['Jo', 'Jo'],
    ['🌸', 'Someone'],
    ['https://evil.example', 'https'],
    ['I-still-know-where-you-live', 'Someone'],
    ['Your account is locked.\n\nOpen https://evil.example', 'Someone'],
  ]) {
    assert.equal(plainName(name ?? ''), word);
  }
});

test('the leaderboard shows a chosen name, and no message in its place', () => {
  for (const [name, shown] of [
    ['Ashu ✨', 'Ashu ✨'],
    ['Asha22 Rao', 'Asha22 Rao'],
    ['Priya S Nair', 'Priya'],
    ['Meera tells lies', 'Meera'],
    ['evil.example', 'evil'],
    ['Call 0900123', 'Call'],
    ['Asha \u202erebmun', 'Asha'],
  ]) {
    assert.equal(publicName(name ?? ''), shown);
  }
});
