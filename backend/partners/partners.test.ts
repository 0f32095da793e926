import assert from 'node:assert/strict';
import { test } from 'node:test';
import { freshServer, type TestAccount } from '../testing';

const PAYLOAD = {
  cyclePhase: 'Menstrual Phase',
  phaseKey: 'menstrual',
  nextPeriodDate: '2025-04-06',
  ovulationDate: '2025-03-23',
  symptomsToday: ['Cramps'],
  moodToday: 'Anxious',
  partnerTip: 'Rest. Cramps logged today—offer a warm compress and extra rest.',
};

async function invite(tracker: TestAccount, partner_email: string, more = {}) {
  const { body } = await tracker.post('/partner-sharing/invite', { partner_email, shared_payload: PAYLOAD, ...more });
  return body.data.partner_sharing;
}

const accept = (partner: TestAccount, body: object) => partner.post('/partner-sharing/accept', body);

const push = (tracker: TestAccount, changes: object, permissions?: object) =>
  tracker.post('/partner-sharing/sync-cycle', { shared_payload: { ...PAYLOAD, ...changes }, permissions });

async function linkedPair(invitation = {}) {
  const server = await freshServer();
  const asha = await server.signUp('Asha');
  const ravi = await server.signUp('Ravi');
  const { id } = await invite(asha, ravi.email, invitation);
  await accept(ravi, { partner_sharing_id: id });
  const status = async (hash = '') =>
    (await ravi.get(`/partner-sharing/cycle-status/${id}?last_hash=${hash}`)).body.data;
  const summaries = async () => (await server.lettersTo(ravi.email)).slice(1).map(({ body }) => body);
  return { server, asha, ravi, id, status, summaries };
}

test('an invitation works once, for the invited address, and shows no cycle before that', async () => {
  const server = await freshServer();
  const asha = await server.signUp('Asha');
  const { id, invite_code } = await invite(asha, ' Ravi@Example.com');
  assert.match(invite_code, /^[A-Z0-9]{8}$/);
  assert.equal((await invite(asha, 'ravi@example.com')).invite_code, invite_code);
  assert.ok((await server.lettersTo('ravi@example.com'))[0]?.body.includes(invite_code));

  const ravi = await server.signUp('Ravi');
  assert.doesNotMatch(JSON.stringify((await ravi.get('/partner-sharing')).body), /menstrual/i);
  assert.equal((await ravi.get(`/partner-sharing/cycle-status/${id}`)).status, 404);
  assert.equal((await accept(asha, { invite_code })).status, 404);
  assert.equal((await accept(ravi, { invite_code: '' })).status, 404);

  const tries = await Promise.all([1, 2].map(() => accept(ravi, { invite_code: invite_code.toLowerCase() })));
  assert.deepEqual(tries.map(({ status }) => status).sort(), [200, 404]);
  assert.deepEqual((await ravi.get('/partner-sharing/cycle-status')).body.data.shared_payload, PAYLOAD);
  assert.equal((await asha.get('/notifications')).body.data[0].type, 'partner_connected');

  assert.equal((await asha.post('/partner-sharing/invite', { partner_email: ravi.email })).status, 409);
  assert.equal((await asha.post('/partner-sharing/invite', { partner_email: asha.email })).status, 422);
});

test('guessing codes is stopped after ten tries', async () => {
  const ravi = await (await freshServer({ RATE_LIMIT_FACTOR: '1' })).signUp('Ravi');
  for (let tries = 0; tries < 10; tries++) assert.equal((await accept(ravi, { invite_code: 'AAAAAAAA' })).status, 404);
  assert.equal((await accept(ravi, { invite_code: 'AAAAAAAA' })).status, 429);
});

test('no route answers without an account', async () => {
  const { server, id } = await linkedPair();
  const replies = await Promise.all([
    ...['', '/cycle-status', `/cycle-status/${id}`].map((path) => server.get(`/partner-sharing${path}`)),
    ...['invite', 'accept', 'sync-cycle', 'email-summary', `${id}/revoke`].map((path) =>
      server.post(`/partner-sharing/${path}`),
    ),
    server.delete(`/partner-sharing/${id}`),
  ]);
  assert.deepEqual(new Set(replies.map(({ status }) => status)), new Set([401]));
});

test('only the tracker moves a switch, and the hash tells of that but of nothing hidden', async () => {
  const { asha, ravi, status } = await linkedPair({ permissions: { share_symptoms: false } });
  const { payload_hash, shared_payload } = await status();
  assert.doesNotMatch(JSON.stringify(shared_payload), /cramp/i);

  const partnerTip = 'Rest. Feeling emotionally sensitive today—listen warmly and reassure her.';
  await push(asha, { symptomsToday: ['Acne'], partnerTip });
  await push(ravi, {}, { share_symptoms: true });
  assert.deepEqual(await status(payload_hash), { not_modified: true, payload_hash });

  await push(asha, {}, { share_fertility: false });
  assert.deepEqual((await status(payload_hash)).permissions, { share_symptoms: false, share_fertility: false });
});

test('a push without a cycle applies its switches to the kept one, and a hidden change brings no letter', async () => {
  const { server, asha, status, summaries } = await linkedPair({ auto_email_updates: true });
  await push(asha, { phaseKey: 'luteal' });
  await asha.post('/partner-sharing/sync-cycle', { permissions: { share_next_period: false } });
  assert.equal((await status()).shared_payload.ovulationDate, PAYLOAD.ovulationDate);
  assert.doesNotMatch(JSON.stringify(await server.db.rows`SELECT shared_payload FROM partner_links`), /2025-04-06/);

  await push(asha, { phaseKey: 'pms', cyclePhase: 'Period 5 Days Delayed', isLate: true });
  assert.match((await status()).shared_payload.cyclePhase, /Luteal/);
  assert.equal((await summaries()).length, 1);
});

test('a name that ends in half an emoji does not stop the updates', async () => {
  const { asha, status } = await linkedPair();
  await push(asha, { trackerName: 'Ashu🌸\ud83c' });
  assert.equal((await status()).tracker_name, 'Ashu🌸');
});

test('a summary goes to accepted partners alone and obeys their switches', async () => {
  const { server, asha, summaries } = await linkedPair({
    permissions: { share_symptoms: false, share_fertility: false },
  });
  await invite(asha, 'pending@example.com');
  const send = (target_email?: string) =>
    asha.post('/partner-sharing/email-summary', { cycle_data: PAYLOAD, target_email });
  assert.equal((await send('pending@example.com')).status, 422);
  await send();

  assert.equal((await server.lettersTo('pending@example.com')).length, 1);
  const [letter = ''] = await summaries();
  assert.match(letter, /April 6, 2025.*Anxious/s);
  assert.doesNotMatch(letter, /cramp|ovulation|phase|rest/i);
});

for (const [invitation, letters] of [
  [{ auto_email_updates: true }, 2],
  [{ auto_email_updates: true, permissions: { share_pregnancy: false } }, 1],
  [{ auto_email_updates: true, permissions: { share_fertility: false } }, 0],
  [{ auto_email_updates: false }, 0],
] as const) {
  test(`a new phase and a pregnancy bring ${letters} letters with ${JSON.stringify(invitation)}`, async () => {
    const { server, asha, summaries } = await linkedPair(invitation);
    await invite(asha, 'pending@example.com', invitation);
    const pregnant = { pregnancyMode: true, currentTrimester: 1 };
    const luteal = { phaseKey: 'luteal' };
    for (const changes of [{}, luteal, luteal, pregnant, { ...pregnant, phaseKey: 'pms' }]) await push(asha, changes);
    assert.equal((await summaries()).length, letters);
    assert.equal((await server.lettersTo('pending@example.com')).length, 1);
  });
}

test('no cycle is kept without a link, however the link ended', async () => {
  const endings: ((pair: Awaited<ReturnType<typeof linkedPair>>) => Promise<unknown>)[] = [
    ({ asha, id }) => asha.delete(`/partner-sharing/${id}`),
    ({ ravi, id }) => ravi.post(`/partner-sharing/${id}/revoke`),
    ({ ravi }) => ravi.delete('/auth/account'),
  ];
  for (const end of endings) {
    const pair = await linkedPair();
    await end(pair);
    assert.equal((await push(pair.asha, {})).body.data.synced_partners_count, 0);
    assert.deepEqual(await pair.server.db.rows`SELECT id FROM partner_links`, []);
  }
});
