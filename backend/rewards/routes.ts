import type { FastifyInstance, FastifyRequest } from 'fastify';
import { z } from 'zod';
import { signedIn } from '../accounts/signedIn';
import { IdPath, idField, parse, textField } from '../core/input';
import { requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Context, Subject } from '../core/subject';
import { migrations } from './migrations';
import { createRedemptionService } from './redemptions';
import { createReferralService } from './referrals';
import { createTokenService } from './tokens';

const keyField = textField(200).min(1);

const PageQuery = z.object({ page: idField.default(1) });
const CatalogQuery = z.object({ category: textField(64).optional() });
const FriendsCode = z.object({ code: textField(24).toUpperCase(), device_uuid: keyField });
const GiftClaim = z.object({ gift_key: keyField, idempotency_key: keyField });
const Order = z.object({
  catalog_item_id: idField,
  quantity: z.int().min(1).max(100).default(1),
  idempotency_key: keyField,
});

const accountOf = (request: FastifyRequest) => signedIn(request).id;
const pageIn = (request: FastifyRequest) => parse(PageQuery, request.query).page;

function referralRoutes(api: FastifyInstance, context: Context) {
  const referrals = createReferralService(context);
  const guessLimit = { preHandler: requestLimit(api, context, { max: 10, minutes: 60, per: accountOf }) };

  api.get('/referrals/summary', async (request) => ok({ data: await referrals.summary(accountOf(request)) }));

  api.get('/referrals/history', async (request) =>
    ok({ data: await referrals.history(accountOf(request), pageIn(request)) }),
  );

  api.post('/referrals/apply-code', guessLimit, async (request) => {
    const { code, device_uuid } = parse(FriendsCode, request.body);
    return ok({ data: await referrals.applyCode(accountOf(request), code, device_uuid) });
  });
}

function tokenRoutes(api: FastifyInstance, context: Context) {
  const tokens = createTokenService(context);

  api.get('/tokens/wallet', async (request) => ok({ data: await tokens.wallet(accountOf(request)) }));

  api.get('/tokens/transactions', async (request) =>
    ok({ data: await tokens.ledger(accountOf(request), pageIn(request)) }),
  );

  api.get('/tokens/expiring', async (request) => ok({ data: await tokens.lots(accountOf(request)) }));

  api.post('/rewards/claim-gift', async (request) => {
    const accountId = accountOf(request);
    const { gift_key, idempotency_key } = parse(GiftClaim, request.body);
    return ok({ data: await tokens.claimGift(accountId, gift_key, idempotency_key) });
  });
}

function redemptionRoutes(api: FastifyInstance, context: Context) {
  const redemptions = createRedemptionService(context);

  api.get('/rewards/catalog', async (request) => {
    signedIn(request);
    return ok({ data: await redemptions.catalog(parse(CatalogQuery, request.query).category) });
  });

  api.post('/rewards/redeem', async (request) =>
    ok({ data: await redemptions.redeem(accountOf(request), parse(Order, request.body)) }),
  );

  api.get('/rewards/redemptions', async (request) =>
    ok({ data: await redemptions.list(accountOf(request), pageIn(request)) }),
  );

  api.post('/rewards/redemptions/:id/cancel', async (request) => {
    await redemptions.cancel(accountOf(request), parse(IdPath, request.params).id);
    return ok();
  });
}

export const rewards: Subject = {
  name: 'rewards',
  migrations,
  routes(api, context) {
    referralRoutes(api, context);
    tokenRoutes(api, context);
    redemptionRoutes(api, context);
  },
};
