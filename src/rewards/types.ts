// The records of the server's referral, token and reward calls. Times are ISO 8601 texts.

export type ReferralSummary = {
  referral_code: string;
  share_url?: string;
  eligible: boolean;
  /** Shown when the account is not eligible. */
  eligibility_note: string;
  /** The user has already applied somebody's code. */
  was_referred: boolean;
  qualified_referrals: number;
  stats: { successful_referrals: number; tokens_earned_this_month: number };
};

export type ReferralHistoryItem = {
  id: number | string;
  status: string;
  referred_label: string;
  granted_tokens: number;
  created_at?: string;
};

export type GiftTokenWallet = {
  available_tokens: number;
  /** Restricted until somebody has reviewed it. */
  is_frozen: boolean;
  expiring_within_7_days: number;
  earned_this_month: number;
  monthly_limit: number;
  monthly_remaining: number;
  pending_referrals_count: number;
};

export type TokenTransaction = {
  id: number | string;
  tx_type: string;
  /** Zero or more is a credit. */
  tokens_delta: number;
  balance_after: number;
  created_at: string;
};

export type ExpiringTokenLot = { id: number | string; remaining_tokens: number; expires_at: string };

export type RewardCatalogItem = {
  id: number;
  sku: string;
  title: string;
  description: string;
  /** "premium_feature", "in_app_gift", "subscription_discount" or "self_care_experience". */
  category: string;
  token_cost: number;
  /** Null is unlimited. */
  stock_remaining: number | null;
  /** The server checks this; the app doesn't. */
  max_per_user: number | null;
  requires_fulfillment: boolean;
  /** "in_app_entitlement" or "digital_voucher". */
  fulfillment_type: string;
};

export type RewardRedemption = {
  id: number | string;
  total_tokens: number;
  /** Only "pending" can be cancelled; "fulfilled" and any other state are final. */
  status: string;
  fulfillment_payload: { voucher_code?: string; sku?: string } | null;
  fulfilled_at: string | null;
  cancelled_at: string | null;
  created_at: string;
  items: { title: string; quantity: number; tokens_subtotal: number }[];
};

export type GiftClaimReply = {
  /** What the server credited, when it is above zero. */
  tokens_granted?: number;
  /** The account had this gift before: on another phone, or before a sign-out. */
  already_claimed?: boolean;
};

export type PageResult<Item> = { items: Item[]; total: number };
