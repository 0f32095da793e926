// The server imports this file too.

import type { PartnerPermissions } from '@/storage/types';
import { TIP_REMARKS } from './tipRemarks';

/** A link's switches as they arrive: any of them may be missing, or all. */
export type LinkPermissions = Partial<PartnerPermissions> | null | undefined;

export const isShared = (permissions: LinkPermissions, name: keyof PartnerPermissions): boolean =>
  permissions?.[name] !== false;

type Personal = { symptomsToday?: string[]; moodToday?: string; partnerTip?: string };

/** The payload without the symptoms or the mood that are switched off, and without the tip's remark on them. */
export function filterPayload<Payload extends Personal>(payload: Payload, permissions: LinkPermissions): Payload {
  const shared = { symptoms: isShared(permissions, 'share_symptoms'), moods: isShared(permissions, 'share_moods') };
  if (shared.symptoms && shared.moods) return payload;

  const filtered = { ...payload };
  if (!shared.symptoms) delete filtered.symptomsToday;
  if (!shared.moods) delete filtered.moodToday;
  if (typeof payload.partnerTip === 'string') {
    const hiddenRemarks = TIP_REMARKS.filter(({ about }) => !shared[about]).flatMap(({ en, hi }) => [en, hi]);
    filtered.partnerTip = hiddenRemarks.reduce((tip, remark) => tip.replaceAll(remark, ''), payload.partnerTip);
  }
  return filtered;
}
