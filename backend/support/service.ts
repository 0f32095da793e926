import { CONTACT_EMAIL, SUPPORT_EMAIL } from '@/base/config';
import type { Context } from '../core/subject';
import { createMailService } from '../mail/service';

type SupportRequest = {
  category?: string;
  name?: string;
  email: string;
  phone?: string;
  subject: string;
  message: string;
  platform?: string;
  app_version?: string;
};

export function createSupportService(context: Context) {
  const { db, now } = context;
  const mail = createMailService(context);

  return {
    /** Keeps the request, passes it on to the care team, and gives its number. */
    submit(request: SupportRequest, accountId: number | undefined): Promise<number> {
      const { category, name, email, phone, subject, message, platform, app_version } = request;
      return db.transaction(async () => {
        const { id } = await db.one<{ id: number }>`
          INSERT INTO support_requests
            (account_id, category, name, email, phone, subject, message, platform, app_version, created_at)
          VALUES (${accountId}, ${category}, ${name}, ${email}, ${phone}, ${subject}, ${message},
                  ${platform}, ${app_version}, ${now()})
          RETURNING id`;
        await mail.send({
          to: category ? SUPPORT_EMAIL : CONTACT_EMAIL,
          subject: category ? `Ticket ${id}: ${category}` : `Message ${id}`,
          body: [[name, email, phone].filter(Boolean).join(', '), subject, message].join('\n\n'),
          aboutAccountId: accountId,
        });
        return id;
      });
    },
  };
}
