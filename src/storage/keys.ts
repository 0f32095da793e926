export const STORAGE_KEYS = {
  PROFILE: '@miravel_profile',
  PERIOD_LOGS: '@miravel_period_logs',
  DAILY_LOGS: '@miravel_daily_logs',
  /** Reserved: neither read nor written, but spared by an erase that keeps preferences. */
  SETTINGS: '@miravel_settings',
  NOTES: '@miravel_encrypted_notes',
  SECURITY: '@miravel_security',
  APP_LOCK: '@miravel_app_lock',
  APP_LOCK_LOGS: '@miravel_app_lock_logs',
  CLOUD_USER: '@miravel_cloud_user',
  API_BASE_URL: '@miravel_api_base_url',
  LAST_SYNC_AT: '@miravel_last_sync_at',
  READ_NOTIFICATIONS: '@miravel_read_notifications',
  NOTIFICATIONS_CACHE: '@miravel_notifications_cache',
  PARTNER_CACHE: '@miravel_partner_cache',
  PARTNER_CYCLE_DATA: '@miravel_partner_cycle_data',
  PARTNER_PAYLOAD_HASH: '@miravel_partner_payload_hash',
  PARTNER_SELF_SYNC_HASH: '@miravel_partner_self_sync_hash',
  WIDGET_CONFIG: '@miravel_widget_config',
  DISMISSED_GIFTS: '@miravel_dismissed_gifts',
  FAVORITE_STORE_ITEMS: '@miravel_favorite_store_items',
  DEVICE_ID: '@miravel_device_id',
  ACCOUNT_OWNER_EMAIL: '@miravel_account_owner_email',
  VAULT_SECRET: '@miravel_vault_secret',
  LAST_VAULT_HASH: '@miravel_last_vault_hash',
  VAULT_FINGERPRINTS: '@miravel_vault_fingerprints',
  VAULT_BASELINE: '@miravel_vault_baseline',
} as const;

export const WIDGET_SETTINGS_KEY = 'miravel_widgets';
export const AUTH_TOKEN_KEY = '@miravel_auth_bearer_token';
export const LEGACY_AUTH_TOKEN_KEY = '@miravel_auth_token';

/** Written by their own services, erased by the store. */
export const EXTERNAL_USER_KEYS = {
  PET_STATE: '@miravel_pet_companion_state',
  GAME_PERFORMANCE: '@miravel_game_performance',
  GAME_HISTORY: '@miravel_game_history',
  GAME_STREAK: '@miravel_game_streak',
  GAME_DAILY_GOAL: '@miravel_game_daily_goal',
  GAME_ACHIEVEMENTS: '@miravel_game_achievements',
  GAME_TOTAL_XP: '@miravel_game_total_xp',
  LOGIC_STORY_PROGRESS: '@miravel_logic_story_progress',
  HAPTICS_ENABLED: '@miravel_haptics_enabled',
  NOTIF_PRIVACY: '@miravel_notif_privacy',
} as const;

/** Also written by their own services. An erase finds them by their prefix, and here when the keys can't be listed. */
export const SERVICE_KEYS = {
  PET_SYNC_QUEUE: '@miravel_pet_sync_queue',
  USER_STREAK: '@miravel_user_streak',
  LEADERBOARD_CACHE: '@miravel_user_leaderboard_cache',
  PENDING_REFERRAL_CODE: '@miravel_pending_referral_code',
  GIFT_CLAIMS: '@miravel_gift_claims_v1',
  SENT_ORDERS: '@miravel_sent_orders',
  SCHEDULED_REMINDERS: '@miravel_local_scheduled_notifications',
  NOTIF_PERMISSION: '@miravel_notif_permissions',
  PUSH_TOKEN: '@miravel_push_token',
  DELIVERED_NOTIFICATIONS: '@miravel_delivered_remote_notif_ids',
  REMOTE_ADS: '@miravel_remote_admin_ads',
  DISMISSED_POPUP: '@miravel_dismissed_popup_id_date',
  VAULT_UPLOAD_HOLD: '@miravel_vault_upload_hold',
  VAULT_STANDING: '@miravel_vault_standing',
  REGISTRATION: '@miravel_registration',
} as const;

/** They outlive an erase. */
export const LASTING_KEYS = {
  TODOS: '@zididevoved_todos_v1',
  ADVENT_DATES: '@zididevoved_advent_claimed_dates',
  ADVENT_COINS: '@zididevoved_advent_bonus_coins',
  RATING_COUNT: '@zididevoved_review_log_count',
  RATING_ASKED_AT: '@zididevoved_review_last_prompt_at',
  RATING_DONE: '@zididevoved_review_completed',
  FESTIVAL_OVERRIDE: '@zididevoved_festival_override',
  FESTIVAL_EFFECTS: '@zididevoved_festival_effects_enabled',
} as const;

type ValueOf<Table> = Table extends unknown ? Table[keyof Table] : never;

/** Whatever a record is written under stands in a table above, so that no erase can forget it. */
export type StoreKey =
  | ValueOf<typeof STORAGE_KEYS | typeof EXTERNAL_USER_KEYS | typeof SERVICE_KEYS | typeof LASTING_KEYS>
  | typeof WIDGET_SETTINGS_KEY
  | typeof AUTH_TOKEN_KEY
  | typeof LEGACY_AUTH_TOKEN_KEY;

/** Where the damaged text of a record is kept once a write has replaced it. */
export function setAsideKey(key: string): string {
  return `@miravel_unreadable_${key.replace(/^@?(miravel_)?/, '')}`;
}
