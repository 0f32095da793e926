import { renderInApp } from '@test/render';
import { AVATAR_PRESETS, getInitials, resolveProfileAvatarSource } from './avatars';
import { ProfileAvatar } from './ProfileAvatar';

it.each([
  ['blue  sky high', undefined, 'BS'],
  [' asha ', undefined, 'AS'],
  ['a', undefined, 'A'],
  ['', 'meera@example.com', 'ME'],
  ['   ', 'meera@example.com', 'M'], // a blank name is still a name
  ['🌸 asha', undefined, '🌸A'], // never half an emoji
  [undefined, undefined, 'M'],
])('the initials of %j, or else %j, are %s', (name, fallback, initials) => {
  expect(getInitials(name, fallback)).toBe(initials);
});

it.each([
  ['preset:mimi', AVATAR_PRESETS[1]?.source],
  ['content://photos/1', { uri: 'content://photos/1' }],
  ['preset:nobody', null],
  ['/photos/1.jpg', null],
  ['FILE:///photos/1.jpg', null],
])('finds the picture for %s', (stored, source) => {
  expect(resolveProfileAvatarSource(stored)).toEqual(source);
});

it.each([
  [{}, ['AV']],
  [{ initialsOverride: 'asha' }, ['asha']],
  [{ imageUri: 'preset:ziru' }, []],
])('an avatar with %j shows the texts %j', async (props, texts) => {
  const view = await renderInApp(
    <ProfileAvatar name="Asha Verma" accentColor="#E91E63" ringSurfaceColor="#FFFFFF" {...props} />,
  );
  expect(view.queryAllByText(/./).map((text) => text.props.children)).toEqual(texts);
  expect(view.getByRole('image', { name: 'Asha Verma' })).toBeTruthy();
});
