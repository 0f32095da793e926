import { z } from 'zod';
import { signedIn } from '../accounts/signedIn';
import { asksForHindi, inHindi } from '../core/hindi';
import { IdPath, parse, textField } from '../core/input';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createNotificationService, type Notification } from './service';

const PushRegistration = z.object({
  push_token: textField(512).min(1),
  platform: textField(32),
  app_version: textField(32),
  marketing_opt_in: z.boolean().default(false),
});

const entryInHindi = <Entry extends Notification>(entry: Entry): Entry => ({
  ...entry,
  title: inHindi(entry.title),
  body: inHindi(entry.body),
  action_text: entry.action_text && inHindi(entry.action_text),
});

export const notifications: Subject = {
  name: 'notifications',
  migrations,
  routes(api, context) {
    const service = createNotificationService(context);

    api.get('/notifications', async (request) => {
      const entries = await service.inbox(signedIn(request).id);
      return ok({ data: asksForHindi(request) ? entries.map(entryInHindi) : entries });
    });

    api.post('/notifications/read', async (request) => {
      await service.markAllRead(signedIn(request).id);
      return ok();
    });

    api.post('/notifications/read/:id', async (request) => {
      await service.markRead(signedIn(request).id, parse(IdPath, request.params).id);
      return ok();
    });

    api.post('/notifications/token', async (request) => {
      await service.registerPushToken(signedIn(request).session_hash, parse(PushRegistration, request.body));
      return ok();
    });
  },
};
