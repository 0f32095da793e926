/** A reminder that the phone will show, as it was handed over. */
type Alarm = { content: Record<string, unknown>; trigger: Record<string, unknown> | null };

export type DeviceOptions = {
  /** The app's store by key: a text as it is, anything else as JSON. */
  records?: Record<string, unknown>;
  /** What she answers when the app asks whether it may notify her, read her contacts and so on. */
  isPermissionGiven?: boolean;
};

/** What outlives the app's process: the phone's disk, its settings, and what other apps were handed. */
export function createDevice({ records = {}, isPermissionGiven = true }: DeviceOptions = {}) {
  const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));
  return {
    records: new Map(Object.entries(records).map(([key, value]) => [key, asText(value)])),
    /** By the names of the keystore. */
    secrets: new Map<string, string>(),
    /** Texts by their addresses. */
    files: new Map<string, string>(),
    alarms: new Map<string, Alarm>(),
    channels: new Map<string, object>(),
    contacts: [] as object[],
    /** Links, texts and files that went to other apps. */
    handedOver: [] as string[],
    /** The files that she will choose, one for each time that the app asks. */
    picks: [] as string[],
    hasFingerprint: false,
    /** Answers requests such as "POST /auth/login". Without one the phone is offline. */
    server: undefined as ((route: string, body?: object) => { status?: number; body?: unknown }) | undefined,
    /** The permissions that she was asked for. */
    asked: new Set<string>(),
    /** The link by which Android starts the app, if it was one. */
    launchLink: null as string | null,
    isPermissionGiven,
    isDiskFull: false,
    colorScheme: 'light' as 'light' | 'dark',
    appState: 'active' as 'active' | 'background',
    /** Another app comes to the front. */
    leaveApp() {},
    /** Undoes what a transaction has changed so far, if one is open. */
    endTransaction() {},
  };
}

export type Device = ReturnType<typeof createDevice>;
