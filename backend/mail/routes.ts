import { z } from 'zod';
import { emailField, parse } from '../core/input';
import { notFound, ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { createDelivery } from './delivery';
import { migrations } from './migrations';
import { createMailService } from './service';

const Query = z.object({ to: emailField });

const LOOPBACK = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];

export const mail: Subject = {
  name: 'mail',
  migrations,
  routes(api, context) {
    const { smtpUrl, mode } = context.settings;
    if (smtpUrl) api.addHook('onClose', createDelivery(context, smtpUrl).start());

    // The letters hold sign-in codes: only the tests may read them, and only from this machine.
    if (mode !== 'test') return;
    const service = createMailService(context);
    api.get('/test/outbox', async (request) => {
      if (!LOOPBACK.includes(request.ip)) notFound();
      return ok({ data: await service.lettersTo(parse(Query, request.query).to) });
    });
  },
};
