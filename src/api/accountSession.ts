import { CODE_LIFE_MINUTES } from '@/base/config';
import { MINUTE_MS } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { createSingleFlight } from '@/base/singleFlight';
import { otherTabs } from '@/platform/otherTabs';
import type { Registration } from '@/storage/secrets';
import { StorageService } from '@/storage/storageService';
import type { CloudUser } from '@/storage/types';
import { areDifferentAccounts, cleanEmail, isRealCloudAccount } from './accountEmail';
import { answerWithin } from './answerWithin';
import { isSessionRejected } from './apiError';
import { post } from './requestParts';
import { RequestPipeline } from './requestPipeline';
import type { ApiResponse } from './types';
import { clearVaultKeyCache } from './vault/keyCache';
import { writeInSession } from './vault/sessionGuard';
import { noteVaultStanding } from './vault/standing';
import { holdUploads, releaseUploads } from './vault/uploadHold';

type AuthFields = {
  token?: string;
  vault_secret?: string;
  user?: CloudUser | null;
  data?: { user?: CloudUser | null };
  /** A code has just made it. */
  is_new_account?: boolean;
};
export type AuthReply = ApiResponse<AuthFields>;

/** `user` is set only for a real account. */
export type SessionUserResult = { user: CloudUser | null; hasToken: boolean };

/** Who is signed in: a real account whose token the phone still holds. */
export const signedInUserOf = ({ user, hasToken }: SessionUserResult) =>
  hasToken && isRealCloudAccount(user) ? user : null;

/** Runs in the other tabs too, where it only lets go of what the memory holds. A tab may hear of it much later. */
export type SessionResetHook = (isOtherTab: boolean) => unknown;

const ME_CACHE_MS = 30_000;

/** She can't leave the sheet until the phone is erased, so the erase doesn't wait long for the server. */
const WAIT_MS = { logout: 3000, deletion: 15_000 };

function assertAwaited({ aborted }: AbortSignal): void {
  if (aborted) throw new Error('The sign-in was given up.');
}

/** Who is signed in: the ways in, the ways out, and what the phone keeps or erases on each. */
export class AccountSession extends RequestPipeline {
  private readonly hydrateSessionPromise = createSingleFlight<SessionUserResult>();
  private readonly sessionResetHooks = new Set<SessionResetHook>();
  /** Of the forms that wait for the server: their answers count until this is aborted. */
  private forms = new AbortController();

  constructor() {
    super();
    otherTabs.listen('erased', () => this.runSessionResetHooks(true));
  }

  async register(name: string, email: string, password: string): Promise<AuthReply> {
    // Android may end the app while she reads the letter, and the account takes the password that comes with its code.
    const registration = { email: cleanEmail(email), password, askedAt: Date.now() };
    await StorageService.saveRegistration(registration);
    const reply = await this.authenticate('/auth/register', {
      name,
      email: registration.email,
      password,
      password_confirmation: password,
    });
    if (reply.success && !reply.token) await StorageService.saveRegistration({ ...registration, isCodeSent: true });
    return reply;
  }

  /** What she has asked for an account with, if a code has gone out for it that she hasn't typed yet. */
  async findAwaitedCode(): Promise<Registration | undefined> {
    await this.forgetLapsedRegistration();
    const registration = await StorageService.getRegistration();
    return registration?.isCodeSent ? registration : undefined;
  }

  verifyOtp(email: string, code: string): Promise<AuthReply> {
    return this.authenticate('/auth/verify-otp', { email: cleanEmail(email), otp: code.trim() }, 'password');
  }

  /** With the password of the registration's open form, since the stored one lapses with its code. */
  async resendOtp(typedEmail: string, typedPassword?: string): Promise<AuthReply> {
    const email = cleanEmail(typedEmail);
    const password = (await this.findRegistration(email))?.password ?? typedPassword;
    if (password) await StorageService.saveRegistration({ email, password, askedAt: Date.now(), isCodeSent: true });
    return this.sendForm('/auth/resend-otp', { email });
  }

  /** `password` may be a code. */
  login(email: string, password: string): Promise<AuthReply> {
    return this.authenticate('/auth/login', { email: cleanEmail(email), password }, 'first_password');
  }

  forgotPassword(email: string): Promise<AuthReply> {
    return this.sendForm('/auth/forgot-password', { email: cleanEmail(email) });
  }

  resetPassword(email: string, code: string, password: string): Promise<AuthReply> {
    return this.authenticate('/auth/reset-password', {
      email: cleanEmail(email),
      otp: code.trim(),
      password,
      password_confirmation: password,
    });
  }

  async me({ bypassCache = false } = {}): Promise<AuthReply & { user: CloudUser | null }> {
    const isSameSession = this.rememberSession();
    const reply = await this.request<AuthFields>('/auth/me', { silent: true, cacheTtlMs: ME_CACHE_MS, bypassCache });
    const user = reply.user ?? reply.data?.user ?? null;
    if (reply.vault_secret && isSameSession()) await StorageService.saveVaultSecret(reply.vault_secret);
    if (user && isSameSession()) await StorageService.saveCloudUser(user);
    return { ...reply, user };
  }

  /** Asks the server only when there is a token and its account isn't known yet. */
  async resolveSessionUser(): Promise<SessionUserResult> {
    const [token, stored] = await Promise.all([this.getToken(), StorageService.getCloudUser()]);
    if (isRealCloudAccount(stored)) return { user: stored, hasToken: Boolean(token) };
    if (!token) return { user: null, hasToken: false };
    return this.hydrateSessionPromise.run(() => this.hydrateSession());
  }

  /** After a 401 elsewhere: if the server refuses `me` too, token and user go. The records stay. */
  async dropSessionIfRevoked(): Promise<void> {
    const isSameSession = this.rememberSession();
    try {
      await this.me({ bypassCache: true });
    } catch (failure) {
      if (isSessionRejected(failure) && isSameSession()) await this.dropRejectedSession();
    }
  }

  /** The password of a registration is kept no longer than its code is good for. */
  async forgetLapsedRegistration(): Promise<void> {
    const registration = await StorageService.getRegistration();
    const isLapsed = registration && Date.now() > registration.askedAt + CODE_LIFE_MINUTES * MINUTE_MS;
    if (isLapsed) await StorageService.saveRegistration(null);
  }

  /** Nobody is signed in after this, not even by an answer that is still to come. The records stay. */
  async goOnWithoutAccount(): Promise<void> {
    this.giveUpForms();
    const token = await this.getToken();
    await Promise.all([this.setToken(null), StorageService.saveVaultSecret(null), StorageService.saveCloudUser(null)]);
    if (!token) return;
    const headers = { Authorization: `Bearer ${token}` };
    await this.request('/auth/logout', post(undefined, { silent: true, headers })).catch(ignoreFailure);
  }

  /** Erases the phone, also when the server can't be told. */
  async logout(): Promise<void> {
    await answerWithin(WAIT_MS.logout, this.request('/auth/logout', post(undefined, { silent: true }))).catch(
      ignoreFailure,
    );
    await this.clearSessionAndLocalAccountData();
  }

  /** Erases the phone, also when the server refuses. */
  async deleteAccount(): Promise<ApiResponse> {
    try {
      return await answerWithin(WAIT_MS.deletion, this.request('/auth/account', { method: 'DELETE' }));
    } finally {
      await this.clearSessionAndLocalAccountData();
    }
  }

  async clearSessionAndLocalAccountData(): Promise<void> {
    this.giveUpForms();
    // A token that resists removal must not save the records from the erase, which tries it once more.
    await this.setToken(null).catch(ignoreFailure);
    await StorageService.clearAllData({ preservePreferences: false });
    this.runSessionResetHooks();
  }

  /** The address of the account whose records a sign-in with this one would erase. */
  async findOtherOwner(email: string): Promise<string | undefined> {
    const [user, ownerEmail] = await Promise.all([
      StorageService.getCloudUser(),
      StorageService.readAccountOwnerEmail(),
    ]);
    return [ownerEmail, user?.email].find((held) => areDifferentAccounts(email, held)) ?? undefined;
  }

  /** Erases the records of another account, so that whoever signs in now never sees them. */
  async prepareForIncomingAccount(email: string): Promise<void> {
    if (!(await this.findOtherOwner(email))) return;
    this.runSessionResetHooks();
    this.leaveSession();
    await StorageService.clearAllData({ preservePreferences: true });
  }

  /** Gives the function that removes the hook again. */
  registerSessionResetHook(hook: SessionResetHook): () => void {
    this.sessionResetHooks.add(hook);
    return () => {
      this.sessionResetHooks.delete(hook);
    };
  }

  runSessionResetHooks(isOtherTab = false): void {
    for (const hook of [...this.sessionResetHooks]) {
      // Runs the hook at once and catches both a throw and a later rejection.
      new Promise((resolve) => resolve(hook(isOtherTab))).catch(ignoreFailure);
    }
  }

  /** The account may have been deleted, and its vault with it. */
  protected override noteRefusedSession(): void {
    void noteVaultStanding('doubted');
  }

  protected override leaveSession(): void {
    super.leaveSession();
    this.hydrateSessionPromise.forget();
    clearVaultKeyCache();
  }

  private giveUpForms(): void {
    this.forms.abort();
    this.forms = new AbortController();
  }

  private async findRegistration(email: string): Promise<Registration | undefined> {
    const registration = await StorageService.getRegistration();
    return registration?.email === cleanEmail(email) ? registration : undefined;
  }

  private sendForm(path: string, body: object): Promise<AuthReply> {
    return this.request<AuthFields>(path, post(body, { signal: this.forms.signal }));
  }

  /** A code may make the account that she has asked for, with the password that goes along in `passwordField`. */
  private async authenticate(
    path: string,
    body: { email: string } & Record<string, string>,
    passwordField?: string,
  ): Promise<AuthReply> {
    const { signal } = this.forms;
    const registration = passwordField && (await this.findRegistration(body.email));
    const withPassword = registration ? { ...body, [passwordField]: registration.password } : body;
    const reply = await this.request<AuthFields>(path, post(withPassword, { signal }));
    assertAwaited(signal);
    if (!reply.success) return reply;

    const isSameSession = this.rememberSession();
    // A reply that names nobody, such as "we have sent you a code", is no reason to erase anything.
    if (reply.token || reply.user) await this.prepareForIncomingAccount(reply.user?.email ?? body.email);
    // After a change of account the former token goes, even if no new one came.
    const changesToken = Boolean(reply.token) || !isSameSession();
    const isEntry = reply.token && isRealCloudAccount(reply.user);
    const hadAccount = (await this.getToken()) || (await StorageService.getAccountOwnerEmail());
    const bringsRecords = isEntry && !reply.is_new_account && !hadAccount;
    await writeInSession(
      () => !signal.aborted,
      [
        // Before the token: the app may be closed at any moment, and then still knows what the sign-in owes.
        () => isEntry && (reply.is_new_account ? releaseUploads(true) : holdUploads()),
        // Nobody could see it without an account, so she hasn't been asked whether a partner may.
        () => bringsRecords && StorageService.setPregnancyPrivate(true),
        () => changesToken && this.setToken(reply.token ?? null),
        () => reply.vault_secret && StorageService.saveVaultSecret(reply.vault_secret),
        () => reply.user && StorageService.saveCloudUser(reply.user),
        () => reply.token && StorageService.saveRegistration(null),
      ],
    );
    assertAwaited(signal);
    return reply;
  }

  private async hydrateSession(): Promise<SessionUserResult> {
    const isSameSession = this.rememberSession();
    try {
      const { user } = await this.me();
      if (isRealCloudAccount(user) && isSameSession()) {
        await StorageService.saveAccountOwnerEmail(user.email);
        return { user, hasToken: true };
      }
    } catch (failure) {
      if (isSessionRejected(failure) && isSameSession()) await this.dropRejectedSession();
    }
    return isSameSession() ? { user: null, hasToken: true } : this.resolveSessionUser();
  }

  private async dropRejectedSession(): Promise<void> {
    const [user, ownerEmail] = await Promise.all([
      StorageService.getCloudUser(),
      StorageService.getAccountOwnerEmail(),
    ]);
    // The records stay, so the phone has to remember whose they are even if they were never synced.
    if (!ownerEmail && isRealCloudAccount(user)) await StorageService.saveAccountOwnerEmail(user.email);
    await this.setToken(null);
    await StorageService.saveCloudUser(null);
  }
}
