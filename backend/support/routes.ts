import { z } from 'zod';
import { TICKET_CATEGORIES } from '@/api/ticketCategories';
import { emailField, parse, textField } from '../core/input';
import { perCallerAnd, requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createSupportService } from './service';

const Message = z.object({
  name: textField(100).optional(),
  email: emailField,
  subject: textField(200).min(1, 'Please enter a brief subject.'),
  message: textField(10_000).min(10, 'Please write at least 10 characters.'),
});
const Contact = Message.extend({ phone: textField(40).optional() });
const Ticket = Message.extend({
  category: z.enum(Object.keys(TICKET_CATEGORIES)),
  platform: textField(32).optional(),
  app_version: textField(32).optional(),
});

export const support: Subject = {
  name: 'support',
  migrations,
  routes(api, context) {
    const service = createSupportService(context);
    const perSender = perCallerAnd((request) => parse(Message, request.body).email);
    const limited = {
      preHandler: [
        requestLimit(api, context, { max: 20, minutes: 60 }),
        requestLimit(api, context, { max: 5, minutes: 60, per: perSender }),
      ],
    };

    api.get('/report', async () => ok({ categories: TICKET_CATEGORIES }));

    api.post('/report', limited, async (request) => {
      const id = await service.submit(parse(Ticket, request.body), request.account?.id);
      return ok({ message: 'Your ticket has reached us.', data: { id } });
    });

    api.post('/contact', limited, async (request) => {
      const id = await service.submit(parse(Contact, request.body), request.account?.id);
      return ok({ message: 'Your message has reached us.', data: { id } });
    });
  },
};
