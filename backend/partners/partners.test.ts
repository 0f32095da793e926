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

test('an invitation works for the invited address alone, and shows no cycle before that', async () => {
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
  // The second may be the first sent again, whose answer was lost.
  assert.deepEqual(tries[0]?.body, tries[1]?.body);
  assert.equal((await accept(ravi, { partner_sharing_id: id })).status, 200);
  assert.equal((await accept(await server.signUp('Eve'), { invite_code })).status, 404);
  assert.deepEqual((await ravi.get('/partner-sharing/cycle-status')).body.data.shared_payload, PAYLOAD);
  const heard = (await asha.get('/notifications')).body.data;
  assert.deepEqual(
    heard.map(({ type }: { type: string }) => type),
    ['partner_connected'],
  );

  assert.equal((await asha.post('/partner-sharing/invite', { partner_email: ravi.email })).status, 409);
  assert.equal((await asha.post('/partner-sharing/invite', { partner_email: asha.email })).status, 422);
});

test('an address gets few invitations a day, and two at most from one account', async () => {
  const server = await freshServer();
  const letters = async () => (await server.lettersTo('ravi@example.com')).length;
  const insist = async (name: string) => {
    const stranger = await server.signUp(name);
    for (let time = 0; time < 4; time++) await invite(stranger, 'ravi@example.com');
  };
  await insist('First');
  assert.equal(await letters(), 2);
  for (const name of ['Second', 'Third', 'Fourth']) await insist(name);
  assert.equal(await letters(), 5);
  server.passMinutes(24 * 60);
  await invite(await server.signUp('Asha'), 'ravi@example.com');
  assert.equal(await letters(), 6);
});

test('whoever was declined is not heard of again, cannot tell, and can still connect by code', async () => {
  const server = await freshServer();
  const [asha, ravi] = [await server.signUp('Asha'), await server.signUp('Ravi')];
  const first = await invite(asha, ravi.email);
  const seen = async () => (await asha.get('/partner-sharing')).body.data.outgoing;
  const unanswered = await seen();
  await ravi.delete(`/partner-sharing/${first.id}`);
  assert.deepEqual(await seen(), unanswered);

  const heard = async () => ({
    letters: await server.lettersTo(ravi.email),
    notifications: (await ravi.get('/notifications')).body.data,
    incoming: (await ravi.get('/partner-sharing')).body.data.incoming,
  });
  const nothing = { letters: [], notifications: [], incoming: [] };
  assert.deepEqual(await heard(), nothing);

  const start = performance.now();
  assert.deepEqual(await invite(asha, ravi.email), first);
  assert.ok(performance.now() - start > 90, 'no letter is written, but the reply takes as long');
  await asha.delete(`/partner-sharing/${first.id}`);
  const { id, invite_code } = await invite(asha, ravi.email);
  assert.deepEqual(await heard(), nothing);
  assert.equal((await accept(ravi, { partner_sharing_id: id })).status, 404);
  assert.equal((await accept(ravi, {})).status, 404);
  assert.equal((await accept(ravi, { invite_code })).status, 200);
  assert.equal((await heard()).incoming.length, 1);
});

test('a phase that changes all day fills no mailbox', async () => {
  const { server, asha, summaries } = await linkedPair({ auto_email_updates: true });
  const changeOften = async () => {
    for (let time = 0; time < 8; time++) await push(asha, { phaseKey: time % 2 ? 'luteal' : 'follicular' });
  };
  await changeOften();
  assert.equal((await summaries()).length, 5);
  server.passMinutes(24 * 60);
  await changeOften();
  assert.equal((await summaries()).length, 10);
});

test('whoever has ended a link hears of a new invitation, and nobody of what is over', async () => {
  const { server, asha, ravi, id } = await linkedPair();
  await ravi.delete(`/partner-sharing/${id}`);
  const { id: again } = await invite(asha, ravi.email);
  assert.equal((await server.lettersTo(ravi.email)).length, 1);
  assert.equal((await accept(ravi, { partner_sharing_id: again })).status, 200);
  const told = async ({ get }: typeof ravi) => (await get('/notifications')).body.data.length;
  assert.deepEqual([await told(asha), await told(ravi)], [1, 0]);
});

test('she hears of him if he is connected, though another phone of his declines at that moment', async () => {
  const server = await freshServer();
  const [asha, ravi] = [await server.signUp('Asha'), await server.signUp('Ravi')];
  const { id } = await invite(asha, ravi.email);
  await Promise.all([ravi.delete(`/partner-sharing/${id}`), accept(ravi, { partner_sharing_id: id })]);
  const [link] = (await asha.get('/partner-sharing')).body.data.outgoing;
  assert.equal((await asha.get('/notifications')).body.data.length, Number(link?.status === 'accepted'));
});

test('a letter says nothing but our own words and one of the sender’s name', async () => {
  const server = await freshServer();
  const [stranger, ravi] = [
    await server.signUp('Pay now: evil.example', 'stranger@example.com'),
    await server.signUp('Ravi'),
  ];
  const { id, tracker_name } = await invite(stranger, ravi.email);
  await accept(ravi, { partner_sharing_id: id });
  const text = 'Pay now: evil.example';
  const cycle_data = {
    ...PAYLOAD,
    cyclePhase: text,
    partnerTip: text,
    moodToday: text,
    symptomsToday: [text, 'Cramps'],
  };
  await stranger.post('/partner-sharing/email-summary', { cycle_data });

  const letters = (await server.lettersTo(ravi.email)).map(({ body }) => body).join();
  assert.equal(tracker_name, 'Pay');
  assert.match(letters, /Phase: Menstrual Phase.*Symptoms today: Cramps/s);
  assert.doesNotMatch(letters, /pay now|evil/i);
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
  assert.deepEqual(await summaries(), []);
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

test('a summary of a Hindi phone holds no English', async () => {
  const { asha, summaries } = await linkedPair();
  const send = (changes: object) =>
    asha.post('/partner-sharing/email-summary', { cycle_data: { ...PAYLOAD, cyclePhase: 'पीरियड चरण', ...changes } });
  await send({});
  await send({ recentPeriodLogs: [] });
  const letters = await summaries();
  assert.match(letters.join(), /6 अप्रैल 2025.*चिंतित.*ऐंठन/s);
  assert.deepEqual(letters.join().match(/[a-z]+/gi), ['Asha', 'Asha']);
});

const LUTEAL = { phaseKey: 'luteal' };
const DUE = { phaseKey: 'pms', daysUntilPeriod: 0 };
const LATE = { phaseKey: 'pms', cyclePhase: 'Extended Period Delay (120 Days Late)', isLate: true };
const NO_CYCLE = { recentPeriodLogs: [] };
const inWeek = (gestationWeek: number, dueDate = '2025-09-15') => ({
  pregnancyMode: true,
  currentTrimester: gestationWeek < 14 ? 1 : 2,
  gestationWeek,
  dueDate,
});

test('a summary tells of a pregnancy only until the child must have been born', async () => {
  const { asha, summaries } = await linkedPair();
  const send = (changes: object) =>
    asha.post('/partner-sharing/email-summary', { cycle_data: { ...PAYLOAD, ...inWeek(41), ...changes } });
  await send({});
  await send({ currentTrimester: null, gestationWeek: null, partnerTip: '' });
  const [expecting = '', born = ''] = await summaries();
  assert.match(expecting, /Pregnancy week: 41\nDue date: September 15, 2025/);
  assert.doesNotMatch(born, /pregnan|due|help/i);
});

for (const [story, pushes, letters, invitation] of [
  ['a new phase', [{}, LUTEAL, LUTEAL], 1],
  ['a new phase, the day on which her period is due, a late day and the period', [LUTEAL, DUE, LATE, {}], 2],
  ['a new phase that he may not see', [LUTEAL], 0, { permissions: { share_fertility: false } }],
  ['a new phase, with the letters off', [LUTEAL], 0, { auto_email_updates: false }],
  ['the way into a pregnancy, and a due date put right', [inWeek(13), inWeek(14, '2025-09-08')], 0],
  ['a new trimester', [inWeek(12), inWeek(13), inWeek(14), { ...inWeek(15), ...LUTEAL }], 1],
  ['a new trimester that he may not see', [inWeek(13), inWeek(14)], 0, { permissions: { share_pregnancy: false } }],
  ['coming back after weeks to end a pregnancy', [inWeek(9), inWeek(15)], 0],
  ['the way out of a pregnancy, and the first period', [inWeek(9), NO_CYCLE, {}], 0],
  ['the way out on an older phone', [inWeek(9), LATE], 0],
] as const) {
  test(`${story}: ${letters} automatic letters`, async () => {
    const { server, asha, summaries } = await linkedPair({ auto_email_updates: true, ...invitation });
    await invite(asha, 'pending@example.com', { auto_email_updates: true });
    for (const changes of pushes) await push(asha, changes);
    assert.equal((await summaries()).length, letters);
    assert.equal((await server.lettersTo('pending@example.com')).length, 1);
  });
}

test('a summary without a cycle names no phase, date or lateness', async () => {
  const { asha, summaries } = await linkedPair();
  await asha.post('/partner-sharing/email-summary', { cycle_data: { ...PAYLOAD, ...LATE, ...NO_CYCLE } });
  assert.doesNotMatch((await summaries()).join(), /phase|period|ovulation|late|help|pregnan/i);
});

test('the automatic letters follow their switch, from the very push that moves it', async () => {
  const { asha, summaries } = await linkedPair({ auto_email_updates: true });
  const sync = (phaseKey: string, auto_email_updates?: boolean) =>
    asha.post('/partner-sharing/sync-cycle', { shared_payload: { ...PAYLOAD, phaseKey }, auto_email_updates });
  await sync('follicular', false);
  await sync('ovulatory');
  assert.equal((await asha.get('/partner-sharing')).body.data.outgoing[0].auto_email_updates, false);
  assert.deepEqual(await summaries(), []);
  await sync('luteal', true);
  assert.equal((await summaries()).length, 1);
});

type Pair = Awaited<ReturnType<typeof linkedPair>>;

const AFTER_A_SUMMARY: [string, (pair: Pair) => Promise<unknown>, 'withdraws' | 'keeps'][] = [
  ['her ending the link', ({ asha, id }) => asha.delete(`/partner-sharing/${id}`), 'withdraws'],
  ['his ending the link', ({ ravi, id }) => ravi.delete(`/partner-sharing/${id}`), 'withdraws'],
  ['deleting her account', ({ asha }) => asha.delete('/auth/account'), 'withdraws'],
  ['closing a switch', ({ asha }) => push(asha, inWeek(9), { share_moods: false }), 'withdraws'],
  [
    'switching the letters off',
    ({ asha }) => asha.post('/partner-sharing/sync-cycle', { auto_email_updates: false }),
    'withdraws',
  ],
  ['leaving a pregnancy', ({ asha }) => push(asha, NO_CYCLE), 'withdraws'],
  [
    'entering a pregnancy',
    async ({ asha }) => {
      await push(asha, {});
      await asha.post('/partner-sharing/email-summary', { cycle_data: PAYLOAD });
      await push(asha, inWeek(5));
    },
    'withdraws',
  ],
  ['naming a closed switch again', ({ asha }) => push(asha, inWeek(9), { share_symptoms: false }), 'keeps'],
];
for (const [step, take, outcome] of AFTER_A_SUMMARY) {
  test(`${step} ${outcome} her summary that still waits, and leaves another woman’s`, async () => {
    const permissions = { share_symptoms: false };
    const pair = await linkedPair({ auto_email_updates: true, permissions, shared_payload: inWeek(9) });
    const { server, asha, ravi } = pair;
    const meera = await server.signUp('Meera');
    await accept(ravi, { partner_sharing_id: (await invite(meera, ravi.email)).id });
    for (const sender of [asha, meera]) await sender.post('/partner-sharing/email-summary', { cycle_data: PAYLOAD });

    await take(pair);
    const senders = (await server.lettersTo(ravi.email)).flatMap(({ body }) => body.match(/^\w+(?= has shared)/) ?? []);
    assert.deepEqual(senders, outcome === 'keeps' ? ['Asha', 'Meera'] : ['Meera']);
  });
}

test('a phone that has missed a pregnancy or its end takes neither back, and calls her late after none', async () => {
  const { asha, status } = await linkedPair();
  const since = (lastPeriodStartDate: string) => ({ lastPeriodStartDate, isLate: true });
  const pregnant = { pregnancyMode: true };
  const [january, march, may, july, august] = [1, 3, 5, 7, 8].map((month) => `2026-0${month}-10T08:30:00.000Z`);
  const pushes: [string | undefined, object, string?][] = [
    [march, pregnant],
    [undefined, since('2026-02-01'), march],
    // She has entered the mode on both phones.
    [january, pregnant],
    [may, {}],
    [january, pregnant, may],
    [january, since('2026-02-01'), may],
    [january, since('2026-06-01')],
    [january, since('2026-02-01'), may],
    // She has only had a look into the mode, and her cycle goes on.
    [july, pregnant],
    [august, since('2026-06-01')],
    [january, since('2026-06-01')],
  ];
  for (const [index, [mode_changed_at, cycle, missed]] of pushes.entries()) {
    const shared_payload = { ...cycle, moodToday: `Mood ${index}` };
    const { data } = (await asha.post('/partner-sharing/sync-cycle', { shared_payload, mode_changed_at })).body;
    const { moodToday } = (await status()).shared_payload;
    assert.deepEqual([index, moodToday === `Mood ${index}`, data.missed_change_at], [index, !missed, missed]);
  }
  const summary = { cycle_data: { ...PAYLOAD, ...since('2026-02-01') } };
  assert.equal((await asha.post('/partner-sharing/email-summary', summary)).status, 409);
});

test('an invitation that she takes back is no longer mailed, and leaves the inbox', async () => {
  const server = await freshServer();
  const [asha, meera, stranger] = [
    await server.signUp('Asha'),
    await server.signUp('Meera'),
    await server.signUp('Ravi'),
  ];
  const { id } = await invite(asha, stranger.email);
  await invite(meera, stranger.email);
  await asha.delete(`/partner-sharing/${id}`);
  assert.equal((await server.lettersTo(stranger.email)).length, 1);
  const inbox: { body: string }[] = (await stranger.get('/notifications')).body.data;
  assert.deepEqual(
    inbox.map(({ body }) => body),
    ['Meera has invited you to connect.'],
  );
});

test('a Hindi phone reads and writes an invitation in Hindi, and reads why no summary is sent', async () => {
  const server = await freshServer();
  const [asha, ravi] = [await server.signUp('Asha'), await server.signUp('Ravi')];
  await invite(asha, ravi.email);
  const headers = { authorization: `Bearer ${ravi.token}`, 'accept-language': 'hi' };
  const reply = await server.app.inject({ url: '/api/v1/notifications', headers });
  const [{ title, body, action_text }] = reply.json().data;
  assert.equal(body, 'Asha ने आपको जुड़ने का निमंत्रण भेजा है।');
  assert.doesNotMatch(title + action_text, /[a-z]/i);

  const refused = await server.app.inject({
    method: 'POST',
    url: '/api/v1/partner-sharing/email-summary',
    headers: { authorization: `Bearer ${asha.token}`, 'accept-language': 'hi' },
    payload: { cycle_data: PAYLOAD },
  });
  assert.equal(refused.json().message, 'सारांश सिर्फ़ उसी पार्टनर को जाता है जिसने आपका निमंत्रण स्वीकार किया है।');

  await server.app.inject({
    method: 'POST',
    url: '/api/v1/partner-sharing/invite',
    headers,
    payload: { partner_email: 'meera@example.com' },
  });
  assert.match((await server.lettersTo('meera@example.com'))[0]?.body ?? '', /निमंत्रण कोड [A-Z0-9]{8} /);
});

test('an invitation stores nothing that its switches hide', async () => {
  const { server } = await linkedPair({ permissions: { share_moods: false } });
  const stored = JSON.stringify(await server.db.rows`SELECT shared_payload FROM partner_links`);
  assert.match(stored, /Menstrual/);
  assert.doesNotMatch(stored, /Anxious/);
});

test('no cycle is kept without a link, however the link ended', async () => {
  const endings: ((pair: Pair) => Promise<unknown>)[] = [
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
