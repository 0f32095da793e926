import { z } from 'zod';
import { emailField, idField, nameField, textField, withoutHalfCharacters } from '../core/input';

const text = z.string().max(2000).overwrite(withoutHalfCharacters);
const days = z.number().min(0).max(100_000);

/** Other fields pass unread. These go into letters, or are drawn as they are on the partner's phone. */
const SharedPayload = z
  .looseObject({
    cyclePhase: text,
    phaseKey: text,
    currentCycleDay: days,
    avgCycleLength: days,
    avgPeriodLength: days,
    daysUntilPeriod: days,
    daysLate: days,
    lastPeriodStartDate: text,
    nextPeriodDate: text,
    ovulationDate: text,
    fertilityWindow: z.object({ start: text, end: text }),
    pregnancyMode: z.boolean(),
    currentTrimester: z.int().nullable(),
    gestationWeek: z.int().nullable(),
    dueDate: text.nullable(),
    trackerName: text,
    moodToday: text,
    symptomsToday: z.array(text).max(200),
    partnerTip: text,
  })
  .partial();

const Permissions = z
  .object({
    share_next_period: z.boolean(),
    share_cycle_phase: z.boolean(),
    share_fertility: z.boolean(),
    share_moods: z.boolean(),
    share_symptoms: z.boolean(),
    share_pregnancy: z.boolean(),
  })
  .partial();

/** When a pregnancy last began or ended, by all that the phone of the cycle beside it knows. */
const ModeChangedAt = z.iso
  .datetime()
  .default(new Date(0).toISOString())
  .transform((time) => new Date(time));

export const Invitation = z.object({
  partner_email: emailField,
  partner_name: nameField(100).optional(),
  relationship: textField(40).default('Partner'),
  permissions: Permissions.default({}),
  shared_payload: SharedPayload.optional(),
  mode_changed_at: ModeChangedAt,
  auto_email_updates: z.boolean().default(false),
});

export const Acceptance = z.object({
  invite_code: textField(64).toUpperCase().optional(),
  partner_sharing_id: idField.optional(),
});

/** Without a payload only the switches change. */
export const Push = z.object({
  shared_payload: SharedPayload.optional(),
  permissions: Permissions.optional(),
  auto_email_updates: z.boolean().optional(),
  mode_changed_at: ModeChangedAt,
});

export const Summary = z.object({
  cycle_data: SharedPayload,
  target_email: emailField.optional(),
  mode_changed_at: ModeChangedAt,
});

export type SharedPayload = z.output<typeof SharedPayload>;
export type Permissions = z.output<typeof Permissions>;
export type Invitation = z.output<typeof Invitation>;
export type Acceptance = z.output<typeof Acceptance>;
export type Push = z.output<typeof Push>;
export type Summary = z.output<typeof Summary>;
