import { z } from 'zod';

const text = z.string().min(1);
const texts = z.array(text);
const webLink = z.url({ protocol: /^https?$/ });
/** Also a screen of the app, such as "miravel://Calendar". */
const anyLink = z.union([webLink, z.string().regex(/^(miravel:\/)?\//)]);
const numberId = z.int32().positive();

/** Entries are strict, so that a misspelt field is reported instead of quietly left out. */
function listOf<Entry extends { id: string | number }>(entry: z.ZodType<Entry>) {
  return z
    .array(entry)
    .refine((list) => new Set(list.map(({ id }) => id)).size === list.length, 'two entries have the same id')
    .default([]);
}

const Popup = z.strictObject({
  id: numberId,
  is_active: z.boolean(),
  type: z.enum(['promotion', 'news', 'critical_alert']),
  title: text,
  message: text,
  badge_text: text.optional(),
  image_url: webLink.optional(),
  action_url: webLink.optional(),
  action_label: text.optional(),
});

const Broadcast = z.strictObject({
  // The app keeps one list of read marks for broadcasts and for notifications, whose ids are numbers.
  id: z.string().regex(/\D/, 'must be a name, not a number'),
  is_active: z.boolean(),
  type: text,
  title: text,
  message: text,
  published_at: z.iso.datetime({ offset: true }),
  action_url: anyLink.optional(),
  action_text: text.optional(),
});

const Partner = z.strictObject({
  id: numberId,
  is_active: z.boolean(),
  name: text,
  title: text.optional(),
  description: text.optional(),
  website_url: webLink.optional(),
});

const Listing = z.strictObject({
  id: numberId,
  is_active: z.boolean(),
  type: z.enum(['doctor', 'clinic', 'hospital', 'product', 'wellness_product', 'partner_gift']),
  title: text,
  sponsor_name: text,
  subtitle: text.optional(),
  description: text.optional(),
  banner_image: webLink.optional(),
  badge_text: text.optional(),
  cta_text: text.optional(),
  cta_url: webLink.optional(),
  discount_code: text.optional(),
  price_display: text.optional(),
  sub_category: text.optional(),
  target_phases: texts.optional(),
  target_symptoms: texts.optional(),
  target_moods: texts.optional(),
  exclude_on_symptoms: texts.optional(),
  pregnancy_only: z.boolean().optional(),
  exclude_in_pregnancy: z.boolean().optional(),
});

const HouseAd = z.strictObject({
  id: text,
  active: z.boolean(),
  sponsorName: text,
  displayUrl: text,
  title: text,
  tagline: text.optional(),
  description: text,
  callToAction: text,
  actionUrl: anyLink,
  accentColor: z
    .string()
    .regex(/^#[0-9a-f]{6}$/i)
    .optional(),
  badge: text.default('Ad'),
  iconText: text.optional(),
  priority: z.number().default(0),
});

export const Content = z.strictObject({
  popups: listOf(Popup),
  broadcasts: listOf(Broadcast),
  partners: listOf(Partner),
  sponsored: listOf(Listing),
  ads: listOf(HouseAd),
});
