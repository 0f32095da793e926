import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { test } from 'node:test';
import { freshServer, type TestAccount, type TestServer } from '../testing';
import { withWallet } from './wallets';

const dataOf = async (account: TestAccount, path: string) => (await account.get(path)).body.data;
const walletOf = (account: TestAccount) => dataOf(account, '/tokens/wallet');
const balanceOf = async (account: TestAccount) => (await walletOf(account)).available_tokens;
const codeOf = async (account: TestAccount) => (await dataOf(account, '/referrals/summary')).referral_code;
const statusesOf = (replies: { status: number }[]) => replies.map(({ status }) => status).sort();

async function ledgerOf(account: TestAccount): Promise<string[]> {
  const { items } = await dataOf(account, '/tokens/transactions');
  return items.map((line: Record<string, unknown>) => `${line.tx_type} ${line.tokens_delta} = ${line.balance_after}`);
}

const claim = (account: TestAccount, gift_key: string, idempotency_key: string = randomUUID()) =>
  account.post('/rewards/claim-gift', { gift_key, idempotency_key });

const redeem = (account: TestAccount, catalog_item_id: number, more = {}) =>
  account.post('/rewards/redeem', { catalog_item_id, quantity: 1, idempotency_key: randomUUID(), ...more });

const apply = (account: TestAccount, code: string, device_uuid = `phone of ${account.id}`) =>
  account.post('/referrals/apply-code', { code, device_uuid });

async function signUpWith(server: TestServer, name: string, tokens: number) {
  const account = await server.signUp(name);
  await withWallet(server.context, account.id, (wallet) => wallet.credit('earn_promo', tokens));
  return account;
}

/** A reward for 20 tokens that waits for somebody to deliver it. */
async function stockHamper({ db }: TestServer, stock: number | null, maxPerUser: number | null = null) {
  const { id } = await db.one<{ id: number }>`
    INSERT INTO reward_items
      (sku, title, category, token_cost, stock_remaining, max_per_user, requires_fulfillment, fulfillment_type)
    VALUES ('HAMPER', 'Hamper', 'subscription_discount', 20, ${stock}, ${maxPerUser}, true, 'digital_voucher')
    RETURNING id`;
  return id;
}

test('nothing is told or moved without an account', async () => {
  const server = await freshServer();
  const replies = await Promise.all([
    ...['summary', 'history'].map((path) => server.get(`/referrals/${path}`)),
    ...['wallet', 'transactions', 'expiring'].map((path) => server.get(`/tokens/${path}`)),
    ...['catalog', 'redemptions'].map((path) => server.get(`/rewards/${path}`)),
    ...['claim-gift', 'redeem', 'redemptions/1/cancel'].map((path) => server.post(`/rewards/${path}`)),
    server.post('/referrals/apply-code'),
  ]);
  assert.deepEqual(new Set(statusesOf(replies)), new Set([401]));
});

test('only the gifts of the app are credited, on a day that it is somewhere', async () => {
  const asha = await (await freshServer()).signUp('Asha');
  const worth = {
    welcome_gift: 5,
    streak_30: 60,
    'daily_checkin_2025-03-09': 5,
    'rewarded_ad_2025-03-11_5': 3,
    daily_checkin: undefined,
    'daily_checkin_2025-03-12': undefined,
    'rewarded_ad_2025-03-10_6': undefined,
    'rewarded_ad_2025-03-10_01': undefined,
    streak_31: undefined,
  };
  for (const [key, tokens] of Object.entries(worth)) {
    assert.equal((await claim(asha, key)).body.data?.tokens_granted, tokens, key);
  }
  assert.equal(await balanceOf(asha), 73);
});

test('a gift counts once for each account, and a repeated request gets its first answer', async () => {
  const server = await freshServer();
  const [asha, bina] = [await server.signUp('Asha'), await server.signUp('Bina')];
  const twins = await Promise.all([claim(asha, 'streak_3', 'first'), claim(asha, 'streak_3', 'first')]);
  const replies = [...twins, await claim(asha, 'streak_3'), await claim(bina, 'streak_3', 'first')];
  assert.deepEqual(
    replies.map(({ body }) => body.data),
    [
      { tokens_granted: 10 },
      { tokens_granted: 10 },
      { tokens_granted: 0, already_claimed: true },
      { tokens_granted: 10 },
    ],
  );
  assert.deepEqual(await ledgerOf(asha), ['earn_engagement 10 = 10']);
});

test('the monthly limit refuses a gift until the next month, whatever was spent', async () => {
  const server = await freshServer();
  const asha = await signUpWith(server, 'Asha', 495);
  await redeem(asha, 1);
  assert.deepEqual(statusesOf([await claim(asha, 'streak_3'), await claim(asha, 'welcome_gift')]), [200, 409]);
  assert.equal((await walletOf(asha)).monthly_remaining, 0);

  server.setTime('2025-04-01T00:00:00Z');
  await claim(asha, 'streak_3');
  const { available_tokens, earned_this_month } = await walletOf(asha);
  assert.deepEqual([available_tokens, earned_this_month], [495, 10]);
});

test('the oldest tokens are spent first and the rest expire after 60 days', async () => {
  const server = await freshServer();
  const asha = await signUpWith(server, 'Asha', 10);
  server.setTime('2025-03-20T09:00:00Z');
  await claim(asha, 'streak_7');
  await redeem(asha, 1);
  assert.deepEqual(await dataOf(asha, '/tokens/expiring'), [
    { id: 2, remaining_tokens: 15, expires_at: '2025-05-19T09:00:00.000Z' },
  ]);
  assert.equal((await walletOf(asha)).expiring_within_7_days, 0);
  server.setTime('2025-05-13T09:00:00Z');
  assert.equal((await walletOf(asha)).expiring_within_7_days, 15);

  server.setTime('2025-05-19T09:00:00Z');
  assert.equal((await redeem(asha, 1)).status, 409);
  assert.deepEqual((await ledgerOf(asha)).slice(0, 2), ['expire -15 = 0', 'redeem -15 = 15']);
});

test('an order that is sent twice is paid once and gives the same voucher', async () => {
  const asha = await signUpWith(await freshServer(), 'Asha', 60);
  const [voucher] = await dataOf(asha, '/rewards/catalog?category=self_care_experience');
  const once = { idempotency_key: 'once' };
  const [first, second] = await Promise.all([redeem(asha, voucher.id, once), redeem(asha, voucher.id, once)]);

  assert.deepEqual(second.body, first.body);
  assert.match(first.body.data.fulfillment_payload.voucher_code, /^MIRA(-\w{4}){3}$/);
  assert.equal((await redeem(asha, 1, once)).status, 409);
  assert.equal(await balanceOf(asha), 40);
  assert.deepEqual((await dataOf(asha, '/rewards/redemptions?page=1')).items, [first.body.data]);
  const beyond = await dataOf(asha, '/rewards/redemptions?page=2');
  assert.deepEqual([beyond.items, beyond.pagination.total], [[], 1]);
});

test('orders at the same moment take neither more items nor more tokens than there are', async () => {
  const server = await freshServer();
  const [asha, bina] = [await signUpWith(server, 'Asha', 20), await signUpWith(server, 'Bina', 20)];
  const lastOne = await stockHamper(server, 1);
  assert.deepEqual(statusesOf(await Promise.all([redeem(asha, lastOne), redeem(bina, lastOne)])), [200, 409]);
  assert.equal((await balanceOf(asha)) + (await balanceOf(bina)), 20);

  const chitra = await signUpWith(server, 'Chitra', 35);
  assert.deepEqual(statusesOf(await Promise.all([1, 1, 1, 1].map((id) => redeem(chitra, id)))), [200, 200, 409, 409]);
  assert.equal(await balanceOf(chitra), 5);
});

test('a refused order leaves tokens and stock as they were', async () => {
  const server = await freshServer();
  const asha = await signUpWith(server, 'Asha', 50);
  const hamper = await stockHamper(server, 5, 3);
  const refusal = async (id: number, quantity: number) => (await redeem(asha, id, { quantity })).body.message;

  assert.match(await refusal(hamper, 3), /You need 60 Gift Tokens/);
  assert.match(await refusal(hamper, 4), /limit for this reward/);
  assert.match(await refusal(hamper, -1), /quantity is not valid/);
  assert.match(await refusal(900101, 1), /no longer available/);
  await server.db.run`UPDATE wallets SET is_frozen = true`;
  assert.match(await refusal(hamper, 1), /restricted/);

  const [item] = await dataOf(asha, '/rewards/catalog?category=subscription_discount');
  assert.deepEqual([await balanceOf(asha), item.stock_remaining], [50, 5]);
});

test('only its owner cancels a pending redemption, and gets tokens and item back once', async () => {
  const server = await freshServer();
  const [asha, bina] = [await signUpWith(server, 'Asha', 40), await server.signUp('Bina')];
  const hamper = await stockHamper(server, 1, 1);
  const cancel = (account: TestAccount, id: number) => account.post(`/rewards/redemptions/${id}/cancel`);
  const delivered = (await redeem(asha, 1)).body.data;
  const pending = (await redeem(asha, hamper)).body.data;

  assert.deepEqual(statusesOf([await cancel(bina, pending.id), await cancel(asha, delivered.id)]), [404, 409]);
  assert.deepEqual(statusesOf(await Promise.all([cancel(asha, pending.id), cancel(asha, pending.id)])), [200, 200]);
  assert.deepEqual((await ledgerOf(asha)).slice(0, 2), ['reverse 20 = 25', 'redeem -20 = 5']);
  assert.equal((await walletOf(asha)).earned_this_month, 40);
  assert.equal((await redeem(asha, hamper)).status, 200);
});

test('a referral rewards both friends, and survives the deletion of the referrer', async () => {
  const server = await freshServer();
  const [asha, bina] = [await server.signUp('Asha'), await server.signUp('Bina')];
  const code = await codeOf(asha);
  await apply(bina, ` ${code.toLowerCase()} `);

  const summary = await dataOf(asha, '/referrals/summary');
  assert.ok(summary.share_url.endsWith(`/refer/${code}`));
  assert.deepEqual(summary.stats, { successful_referrals: 1, tokens_earned_this_month: 50 });
  assert.deepEqual((await dataOf(asha, '/referrals/history')).items, [
    {
      id: 1,
      status: 'rewarded',
      referred_label: 'Friend B',
      granted_tokens: 50,
      created_at: '2025-03-10T09:00:00.000Z',
    },
  ]);

  await asha.delete('/auth/account');
  assert.deepEqual([(await dataOf(bina, '/referrals/summary')).was_referred, await balanceOf(bina)], [true, 50]);
});

test('nobody refers herself, is referred twice, or trades codes with a friend', async () => {
  const server = await freshServer();
  const [asha, bina, chitra] = [
    await server.signUp('Asha'),
    await server.signUp('Bina'),
    await server.signUp('Chitra'),
  ];
  const [ashas, binas, chitras] = [await codeOf(asha), await codeOf(bina), await codeOf(chitra)];

  assert.match((await apply(asha, ashas)).body.message, /your own/);
  assert.match((await apply(asha, 'NOBODYS1')).body.message, /not valid/);
  assert.deepEqual(statusesOf(await Promise.all([apply(asha, binas), apply(bina, ashas)])), [200, 409]);

  const referred = (await dataOf(asha, '/referrals/summary')).was_referred ? asha : bina;
  assert.match((await apply(referred, chitras, 'a new phone')).body.message, /You have already/);
  assert.match((await apply(chitra, ashas, `phone of ${referred.id}`)).body.message, /on this phone/);
  assert.deepEqual(await Promise.all([asha, bina, chitra].map(balanceOf)), [50, 50, 0]);
});

test('what the monthly limit holds back of a referral bonus is paid in the next month', async () => {
  const server = await freshServer();
  const asha = await signUpWith(server, 'Asha', 480);
  for (const name of ['Bina', 'Chitra']) await apply(await server.signUp(name), await codeOf(asha));
  async function standing() {
    const { items } = await dataOf(asha, '/referrals/history');
    const { available_tokens, pending_referrals_count } = await walletOf(asha);
    return [...items.map(({ status }: { status: string }) => status), available_tokens, pending_referrals_count];
  }

  assert.deepEqual(await standing(), ['held_budget', 'partially_rewarded', 500, 2]);
  server.setTime('2025-04-01T00:00:00Z');
  assert.deepEqual(await standing(), ['rewarded', 'rewarded', 580, 0]);
});
