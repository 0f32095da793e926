import { useState } from 'react';
import type { PartnerConnection, PartnerPermissions } from '@/storage/types';
import { permissionsOf, type SharingSwitch } from './switches';

type Changes = Partial<PartnerPermissions>;

/** The switches of the form. Only those that she has touched go to her links, so that "Sync" reopens nothing. */
export function useSwitches(outgoing: PartnerConnection[]) {
  const [chosen, setChosen] = useState<Changes>({});
  const [unsent, setUnsent] = useState<Changes>({});

  return {
    permissions: { ...permissionsOf(outgoing), ...chosen },
    unsent,
    hasUnsent: Object.keys(unsent).length > 0,

    set({ sets }: SharingSwitch, isOn: boolean) {
      const change = Object.fromEntries(sets.map((name) => [name, isOn]));
      setChosen((before) => ({ ...before, ...change }));
      setUnsent((before) => ({ ...before, ...change }));
    },

    /** One that she has moved while the request was under way stays to be sent. */
    markSent(sent: Record<string, boolean>) {
      setUnsent((before) => Object.fromEntries(Object.entries(before).filter(([name, isOn]) => sent[name] !== isOn)));
    },
  };
}
