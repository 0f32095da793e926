import { z } from 'zod';
import { IdPath, parse, textField } from '../core/input';
import { requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createContentService } from './service';

const ListingFilter = z.object({ type: textField(50).optional() });

export const content: Subject = {
  name: 'content',
  migrations,
  routes(api, context) {
    const service = createContentService(context);
    const clickLimit = requestLimit(api, context, { max: 30, minutes: 1 });

    api.get('/popups/active', async () => ok({ data: service.activePopup() }));
    api.get('/broadcasts', async () => ok({ data: service.broadcasts() }));
    api.get('/partners', async () => ok({ data: service.partners() }));
    api.get('/ads', async () => ok({ data: { ads: service.ads() } }));

    api.get('/sponsored', async (request) => {
      const { type } = parse(ListingFilter, request.query);
      return ok({ data: await service.listings(type) });
    });

    api.post('/sponsored/:id/click', { onRequest: clickLimit }, async (request) => {
      await service.countClick(parse(IdPath, request.params).id);
      return ok();
    });
  },
};
