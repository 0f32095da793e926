import { fakeSystem } from '@test/device/system';
import { links, openExternal } from './links';

it.each([
  'javascript:alert(1)',
  ' Java\tScript :alert(1)',
  '\u0000java\nscript:alert(1)',
  'data:text/html,<p>',
  'vbscript:run',
  'blob:https://miravel.example/1',
  'FILE:///data/app',
  'content://contacts/1',
  'intent://scan#Intent;end',
  '  ',
])('opens nothing for %j', async (url) => {
  expect(await links.canOpen(url)).toBe(false);
  expect(await openExternal(url)).toBe(false);
  expect(fakeSystem.openedLinks).toEqual([]);
});

it('opens other links trimmed, and tells when no app takes one', async () => {
  fakeSystem.unopenableLinks = ['market:'];
  const urls = [' https://miravel.example/?about=data:x ', 'tel:112', 'market://details'];

  expect(await Promise.all(urls.map(openExternal))).toEqual([true, true, false]);
  expect(fakeSystem.openedLinks).toEqual(['https://miravel.example/?about=data:x', 'tel:112']);
});
