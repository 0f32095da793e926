import assert from 'node:assert/strict';
import { type TestContext, test } from 'node:test';
import { freshServer, scratchFolder } from '../testing';

function serverWith(t: TestContext, content: object) {
  const folder = scratchFolder(t, { 'content.json': JSON.stringify(content) });
  return freshServer({ CONTENT_FILE: `${folder}/content.json` });
}

const listing = (id: number, type: string, is_active = true) => ({
  id,
  type,
  is_active,
  title: 'T',
  sponsor_name: 'S',
});
const notice = <Id>(id: Id, is_active = true) => ({ id, is_active, type: 'news', title: 'T', message: 'M' });
const idsOf = (list: { id: unknown }[]) => list.map(({ id }) => id);

test('the content we ship interrupts nobody', async () => {
  const server = await freshServer();
  assert.equal((await server.get('/popups/active')).body.data, null);
  assert.deepEqual((await server.get('/broadcasts')).body.data, []);
  assert.deepEqual((await server.get('/ads')).body.data, { ads: [] });
});

test('the first active popup shows, and a broadcast waits for its time', async (t) => {
  const server = await serverWith(t, {
    popups: [notice(1, false), notice(2), notice(3)],
    broadcasts: [{ ...notice('spring'), published_at: '2025-03-10T15:00:00+05:30' }],
  });
  assert.equal((await server.get('/popups/active')).body.data.id, 2);
  assert.deepEqual((await server.get('/broadcasts')).body.data, []);
  server.setTime('2025-03-10T09:30:00Z');
  assert.deepEqual(idsOf((await server.get('/broadcasts')).body.data), ['spring']);
});

test('active listings are filtered by type and count every click', async (t) => {
  const server = await serverWith(t, {
    sponsored: [listing(1, 'doctor'), listing(2, 'partner_gift'), listing(3, 'partner_gift', false)],
  });
  const clicks = await Promise.all([2, 2, 2, 3, 'x'].map((id) => server.post(`/sponsored/${id}/click`)));
  assert.deepEqual(
    clicks.map(({ status }) => status),
    [200, 200, 200, 404, 422],
  );

  assert.deepEqual(idsOf((await server.get('/sponsored')).body.data), [1, 2]);
  const gifts = (await server.get('/sponsored?type=partner_gift')).body.data;
  assert.deepEqual(gifts, [{ ...listing(2, 'partner_gift'), clicks_count: 3 }]);
});

test('a mistake in the content file stops the server and names its place', async (t) => {
  const mistakes: [object, RegExp][] = [
    [{ sponsored: [{ ...listing(1, 'doctor'), cta_url: 'javascript:void(0)' }] }, /sponsored\.0\.cta_url/],
    [{ popups: [notice(1), notice(1)] }, /popups: two entries have the same id/],
    [{ popups: [{ ...notice(1), imageUrl: 'x' }] }, /popups\.0: .*imageUrl/],
  ];
  for (const [content, complaint] of mistakes) await assert.rejects(serverWith(t, content), complaint);
});
