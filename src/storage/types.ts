// Days are "yyyy-MM-dd" texts, moments ISO 8601 texts, unless a field says otherwise.

export type AppMode = 'period' | 'mother' | 'partner';
export type AppLanguage = 'en' | 'hi';
export type ThemeMode = 'pink' | 'light' | 'dark' | 'purple' | 'lavender' | 'christmas';

/** The day on which she entered the pregnancy mode, and the one on which she left it, with what was known then. */
export type Pregnancy = {
  from: string;
  until?: string;
  dueDate?: string;
  /** After so many days she was late. */
  cycleLength?: number;
  /** The start of the last period before. */
  lastPeriod?: string;
};

export type UserProfile = {
  id: string;
  name: string;
  nickname?: string;
  /** A day, or empty. */
  birthDate: string;
  avgCycleLength: number;
  avgPeriodLength: number;
  lutealPhaseLength?: number;
  appMode?: AppMode;
  isPregnancyMode?: boolean;
  pregnancyDueDate?: string;
  /** The present pregnancy is older than her account, and she hasn't agreed yet that a partner sees it. */
  isPregnancyPrivate?: boolean;
  pregnancies?: Pregnancy[];
  /** When a pregnancy last began or ended in the app, as ISO text. Of two phones, the one with the later mode is right. */
  modeChangedAt?: string;
  theme: ThemeMode;
  language?: AppLanguage;
  onboarded?: boolean;
  createdAt: string;
  /** The photo's file location, or the id of a built-in avatar. */
  avatarUri?: string;
  pcosMode?: boolean;
  autoInferMissedLogs?: boolean;
};

export type FlowLevel = 'spotting' | 'light' | 'medium' | 'heavy' | 'very_heavy' | 'disaster';

export type PeriodLog = {
  id: string;
  startDate: string;
  /** Absent while the period is ongoing, or when its end was never logged. */
  endDate?: string;
  flow?: FlowLevel;
  notes?: string;
  /** Her answer to whether it was a period or other bleeding. Absent where she wasn't asked. */
  isNoPeriod?: boolean;
  /** Never stored: a pregnancy followed it, or it was a bleeding within one, so that no cycle counts from it. */
  beforePregnancy?: boolean;
  /** Beside that mark: it was such a bleeding. */
  inPregnancy?: boolean;
};

export type CervicalMucus = 'dry' | 'sticky' | 'creamy' | 'watery' | 'egg_white';

export type IntercourseLog = {
  hasHad: boolean;
  option?: 'dont_have' | 'condom';
  femaleOrgasm?: boolean;
  count?: number;
};

export type DailyLog = {
  date: string;
  flow?: FlowLevel;
  cervicalMucus?: CervicalMucus;
  /** The labels as shown when they were logged, so one list can mix both languages. */
  physicalSymptoms?: string[];
  mentalMoods?: string[];
  intercourse?: IntercourseLog;
  waterMl?: number;
  waterGlasses?: number;
  weightKg?: number;
  temperatureC?: number;
  sleepHours?: number;
  notes?: string;
  /** Only on days that a widget created, and always empty there. */
  symptoms?: string[];
  moods?: string[];
};

export type DailyLogs = Record<string, DailyLog>;

export type EncryptedNote = {
  id: string;
  title: string;
  encryptedContent: string;
  createdAt: string;
  updatedAt: string;
  category: string;
  mood: string;
  isPinned: boolean;
  isFavorite: boolean;
  tags: string[];
};

export type SecuritySettings = {
  passwordHash?: string;
  securityQuestion?: string;
  securityAnswerHash?: string;
  /** Her diary passwords, sealed under the current one and under the recovery answer. Absent while there is none. */
  sealedPasswords?: string[];
  /** When the two secrets were last set, in milliseconds since the epoch. */
  passwordChangedAt?: number;
  answerChangedAt?: number;
};

export type AuthMethod = 'pin_only' | 'pin_biometric' | 'biometric_only';

export type AppLockState = {
  /** In force only together with a `pinHash`. */
  enabled: boolean;
  biometricEnabled: boolean;
  lockAfterSeconds: number;
  failedAttempts: number;
  /** Milliseconds since the epoch. */
  lockedUntil?: number;
  pinHash?: string;
  /** When the PIN was last set or removed, in milliseconds since the epoch. */
  pinChangedAt?: number;
  authMethod?: AuthMethod;
};

export type AppLockEvent = 'unlocked' | 'failed_attempt' | 'lockout_triggered' | 'pin_changed';

export type AppLockLogEntry = {
  id: string;
  /** Milliseconds since the epoch. */
  timestamp: number;
  event: AppLockEvent;
  details: string;
};

export type ServerId = number | string;

export type CloudUser = { id: ServerId; name?: string; email?: string };

export type BroadcastNotification = {
  id: ServerId;
  title: string;
  message: string;
  type?: string;
  action_url?: string | null;
  action_text?: string | null;
  created_at?: string;
  published_at?: string | null;
};

/** A switch counts as on unless it is exactly false. */
export type PartnerPermissions = {
  share_next_period: boolean;
  share_cycle_phase: boolean;
  share_fertility: boolean;
  share_moods: boolean;
  share_symptoms: boolean;
  share_pregnancy: boolean;
};

export type PartnerConnection = {
  id: ServerId;
  status: string;
  invite_code?: string;
  partner_email?: string;
  partner_name?: string | null;
  relationship?: string;
  tracker_name?: string;
  last_synced_at?: string | null;
  permissions?: Partial<PartnerPermissions> | null;
  auto_email_updates?: boolean;
  user?: { name?: string };
};

export type PartnerConnectionLists = {
  outgoing: PartnerConnection[];
  incoming: PartnerConnection[];
};

export type PartnerCycleStatus = {
  not_modified?: boolean;
  partner_sharing?: PartnerConnection;
  tracker_name?: string;
  /** Written by another phone; the partner service checks it before use. */
  shared_payload?: unknown;
  payload_hash?: string | null;
  permissions?: Partial<PartnerPermissions> | null;
  last_synced_at?: string | null;
  relationship?: string;
};

export type WidgetThemeId = 'rose' | 'lavender' | 'mint' | 'dark' | 'peach' | 'sage';

export type WidgetConfig = {
  theme: WidgetThemeId;
  showProgress: boolean;
  showFertility: boolean;
  dailyQuoteEnabled: boolean;
  privacyMode: boolean;
};

export type WidgetSettings = {
  showPregnancyWidget: boolean;
  showCycleWidget: boolean;
  showWaterWidget: boolean;
  showVitalsWidget: boolean;
};

export type DismissedGiftState = { ids: string[]; subCategoryCounts: Record<string, number> };

export type CycleRecords = {
  profile: UserProfile | null;
  periodLogs: PeriodLog[];
  dailyLogs: DailyLogs;
};

export type PlainBackup = {
  version: string;
  appName: string;
  exportedAt: string;
  data: CycleRecords;
};

export type EncryptedBackup = { format: string; data: string };

export type BackupImportResult = 'cancelled' | 'ok' | 'error' | 'wrong-password';

export type VaultBundle = CycleRecords & {
  appName: string;
  vaultVersion: string;
  bundledAt: string;
  notes: EncryptedNote[];
  security: SecuritySettings;
  appLock: AppLockState;
  widgetSettings: WidgetSettings;
  appLockLogs: AppLockLogEntry[];
  readNotifications: string[];
  /** The owner is added by the vault sync; the store neither writes nor reads it. */
  ownerEmail?: string | null;
  ownerUserId?: ServerId | null;
  /** Added by the vault sync too: the upload's random id, and those of the uploads it builds on, newest first. */
  sentBy?: string;
  lineage?: string[];
};

export type EraseOptions = { preservePreferences?: boolean; silent?: boolean };
