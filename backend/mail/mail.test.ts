import assert from 'node:assert/strict';
import { EventEmitter, once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { type TestContext, test } from 'node:test';
import { SMTPServer } from 'smtp-server';
import { serverBusy } from '../core/errors';
import { freshServer } from '../testing';
import { createDelivery } from './delivery';
import { lastCodeIn } from './lastCode';
import { createMailService } from './service';

const email = 'asha@example.com';
const LETTER = { to: email, subject: 'Hello', body: 'Some news.' };

/** A real mail server, which wants a login and knows no "nobody". */
async function openMailServer(t: TestContext, port = 0) {
  const inbox: { body: string }[] = [];
  const events = new EventEmitter();
  const refusal = (responseCode: number) =>
    Object.assign(new Error('5.7.1 Not for asha, nobody or hunter3.'), { responseCode });
  const smtp = new SMTPServer({
    disabledCommands: ['STARTTLS'],
    disableReverseLookup: true,
    onAuth: ({ password }, _session, done) => (password === 'hunter2' ? done(null, { user: 1 }) : done(refusal(535))),
    onRcptTo: ({ address }, _session, done) => done(address.startsWith('nobody') ? refusal(550) : undefined),
    async onData(stream, _session, done) {
      inbox.push({ body: await text(stream) });
      done();
      events.emit('letter');
    },
  });
  await once(smtp.listen(port, '127.0.0.1'), 'listening');
  const close = () => new Promise<void>((closed) => smtp.close(closed));
  t.after(close);
  const address = smtp.server.address() as AddressInfo;
  return { inbox, events, close, port: address.port, url: `smtp://miravel:hunter2@127.0.0.1:${address.port}` };
}

test('a code arrives by mail and signs in, and nothing is printed or left behind', async (t) => {
  const { url, inbox, events } = await openMailServer(t);
  const server = await freshServer({ NODE_ENV: 'development', SMTP_URL: url });
  t.after(() => server.app.close());
  const arrival = once(events, 'letter');
  await server.post('/auth/forgot-password', { email: (await server.signUp('Asha')).email });
  await arrival;

  assert.equal((await server.post('/auth/verify-otp', { email, otp: lastCodeIn(inbox) })).status, 200);
  await server.app.close();
  assert.deepEqual([server.logged, await server.lettersTo(email)], [[], []]);
});

test('a letter outlasts a mail server that is down, a wrong login and a restart; a code only its ten minutes', async (t) => {
  const { url, port, close } = await openMailServer(t);
  await close();
  const server = await freshServer();
  await server.post('/auth/forgot-password', { email: (await server.signUp('Asha')).email });
  await createMailService(server.context).send(LETTER);
  await createDelivery(server.context, url).deliverDue();

  const { inbox } = await openMailServer(t, port);
  await createDelivery(server.context, url).deliverDue();
  assert.equal(inbox.length, 0, 'it pauses before the next try');
  server.passMinutes(1);
  await createDelivery(server.context, url.replace('hunter2', 'hunter3')).deliverDue();
  assert.equal((await server.lettersTo(email)).length, 2);

  server.passMinutes(9);
  await createDelivery(server.context, url).deliverDue();
  assert.equal(inbox.length, 1);
  assert.match(inbox[0]?.body ?? '', /Some news/);
  assert.deepEqual(await server.lettersTo(email), []);
  assert.match(server.logged.join(), /kept: .*ECONNREFUSED.*kept: the mail server refused the login with 535 5\.7\.1/);
  assert.doesNotMatch(server.logged.join(), /hunter|asha|news/);
});

test('a letter is dropped when it is refused for good, or a day old', async (t) => {
  const { url, inbox } = await openMailServer(t);
  const server = await freshServer();
  const mail = createMailService(server.context);
  await mail.send(LETTER);
  server.passMinutes(24 * 60);
  await mail.send({ ...LETTER, to: 'nobody@example.com' });

  await createDelivery(server.context, url).deliverDue();
  assert.deepEqual([inbox, await server.db.rows`SELECT id FROM outbox`], [[], []]);
  assert.match(server.logged.join(), /dropped: the mail server refused the recipient, .* with 550 5\.7\.1/);
  assert.doesNotMatch(server.logged.join(), /nobody/);
});

test('the log tells why letters wait', async () => {
  const { context, logged } = await freshServer();
  const run = () => Promise.reject(serverBusy(new Error('ECONNREFUSED')));
  await createDelivery({ ...context, db: { ...context.db, run } }, 'smtp://127.0.0.1').start()();
  assert.deepEqual(logged, ['The database failed, so letters wait: ECONNREFUSED.']);
});

test('two servers on one database send each letter once, and first the one that expires first', async (t) => {
  const { url, inbox } = await openMailServer(t);
  const { context } = await freshServer();
  const numbers = Array.from({ length: 30 }, (_, index) => index);
  for (const number of numbers) {
    await createMailService(context).send({ ...LETTER, body: `Number ${number}`, lifeMinutes: 100 - number });
  }

  await Promise.all([createDelivery(context, url).deliverDue(), createDelivery(context, url).deliverDue()]);
  const arrived = inbox.map(({ body }) => Number(/Number (\d+)/.exec(body)?.[1]));
  assert.ok(arrived.slice(0, 10).includes(29));
  assert.deepEqual(
    arrived.sort((one, other) => one - other),
    numbers,
  );
});
