import { z } from 'zod';
import { emailField, parse } from '../core/input';
import { notFound, ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createMailService } from './service';

const Query = z.object({ to: emailField });

const LOOPBACK = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];

export const mail: Subject = {
  name: 'mail',
  migrations,
  routes(api, context) {
    if (context.settings.mode === 'production') return;
    const service = createMailService(context);

    api.get('/test/outbox', async (request) => {
      // The letters hold sign-in codes, and a development server may be open to phones on the Wi-Fi.
      if (!LOOPBACK.includes(request.ip)) notFound();
      return ok({ data: await service.lettersTo(parse(Query, request.query).to) });
    });
  },
};
