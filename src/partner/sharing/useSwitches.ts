import { useState } from 'react';
import type { PartnerConnection } from '@/storage/types';
import { isOn, isOnFor, type LinkSettings, SHARING_SWITCHES, type SharingSwitch, settingsOf } from './switches';

type Changes = Partial<LinkSettings>;

const changeOf = (switches: SharingSwitch[], value: boolean): Changes =>
  Object.fromEntries(switches.flatMap(({ sets }) => sets.map((name) => [name, value])));

/**
 * The switches of the form. What it shows off is for all her links; it opens for them only what she has just opened.
 * While it is closed her links keep their differences, but for what she has moved.
 */
export function useSwitches(outgoing: PartnerConnection[], isFormOpen: boolean) {
  const [chosen, setChosen] = useState<Changes>({});
  const [unsent, setUnsent] = useState<Changes>({});
  const settings = { ...settingsOf(outgoing), ...chosen };
  const shownOff = SHARING_SWITCHES.filter((one) => !isOn(one, isFormOpen ? settings : unsent));
  const isOnForAny = (one: SharingSwitch) => outgoing.some((link) => isOnFor(one, link));
  const stillOn = shownOff.filter(isOnForAny);

  return {
    settings,
    closed: changeOf(shownOff, false),
    unsent,
    /** Shown off, but not yet off on every link. */
    stillOn,
    /** She has turned one off herself, and he still sees it. */
    hasUnsentOff: SHARING_SWITCHES.some((one) => !isOn(one, unsent) && isOnForAny(one)),
    hasUnsent: Object.keys(unsent).length > 0 || stillOn.length > 0,

    set(one: SharingSwitch, value: boolean) {
      const change = changeOf([one], value);
      setChosen((before) => ({ ...before, ...change }));
      setUnsent((before) => ({ ...before, ...change }));
    },

    /** One that she has moved while the request was under way stays to be sent. */
    markSent(sent: Record<string, boolean>) {
      setUnsent((before) => Object.fromEntries(Object.entries(before).filter(([name, value]) => sent[name] !== value)));
    },
  };
}
