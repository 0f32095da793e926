import { HttpError } from '../core/errors';
import type { Context } from '../core/subject';
import { createMailService } from '../mail/service';
import { type Asker, createCodeService, type Guess, type Registration } from './codes';
import { hashPassword, isPassword, randomSecret } from './secrets';
import { type Account, createSessionService, type Session } from './sessions';

const LOOKS_LIKE_CODE = /^\d{6}$/;

/** In place of a hash: no password opens the account until a reset. */
const NO_PASSWORD = 'none';

export type SignIn = Session & { isNewAccount?: boolean };

const wrongCode = () => new HttpError(422, 'This code is incorrect or has expired.');

/** No operation tells its caller whether an address has an account: only its mailbox learns that. */
export function createAccountService(context: Context) {
  const { db, now } = context;
  const codes = createCodeService(context);
  const sessions = createSessionService(context);
  const mail = createMailService(context);

  function findLogin(email: string) {
    return db.first<{ id: number; password_hash: string }>`
      SELECT id, password_hash FROM accounts WHERE email = ${email}`;
  }

  async function create(email: string, { name }: Registration, passwordHash = NO_PASSWORD): Promise<number> {
    const created = await db.first<{ id: number }>`
      INSERT INTO accounts (email, name, password_hash, vault_secret, created_at)
      VALUES (${email}, ${name}, ${passwordHash}, ${randomSecret()}, ${now()})
      ON CONFLICT (email) DO NOTHING RETURNING id`;
    if (!created) throw wrongCode();
    return created.id;
  }

  /** Only a code that makes an account looks at `firstPassword`: the password, or why it won't do. */
  async function tryCode(guess: Guess, firstPassword?: string | HttpError): Promise<SignIn | undefined> {
    const hash = typeof firstPassword === 'string' ? await hashPassword(firstPassword) : firstPassword;
    return db.transaction(async () => {
      const grant = await codes.redeem(guess);
      if (!grant) return undefined;
      if (!grant.registration) return sessions.start(grant.account_id);
      // The rollback leaves her the code, to send again with a better password.
      if (hash instanceof HttpError) throw hash;
      return { ...(await sessions.start(await create(guess.email, grant.registration, hash))), isNewAccount: true };
    });
  }

  return {
    create,

    async register(name: string, email: string, asker: Asker) {
      if (await findLogin(email)) await codes.sendAlreadyRegistered(email, asker);
      else await codes.send(email, { account_id: null, registration: { name } }, asker);
    },

    async sendResetCode(email: string, asker: Asker) {
      const login = await findLogin(email);
      if (login) await codes.send(email, { account_id: login.id, registration: null }, asker);
    },

    resendCode: codes.resend,

    async signInWithCode(guess: Guess, firstPassword?: string | HttpError): Promise<SignIn> {
      const session = await tryCode(guess, firstPassword);
      if (!session) throw wrongCode();
      return session;
    },

    /** The app has one field for both, and a password may well be six digits. */
    async signIn(guess: Guess, firstPassword?: string): Promise<SignIn> {
      const { email, code: passwordOrCode } = guess;
      const login = await findLogin(email);
      const isRight = await isPassword(passwordOrCode, login?.password_hash);
      if (login && isRight) return sessions.start(login.id);

      const session = LOOKS_LIKE_CODE.test(passwordOrCode) && (await tryCode(guess, firstPassword));
      if (!session) throw new HttpError(401, 'The email, password or code is incorrect.');
      return session;
    },

    /** Signs every other phone out: whoever knew the old password may hold one of them. */
    async resetPassword(guess: Guess, password: string): Promise<Session> {
      const passwordHash = await hashPassword(password);
      const session = await db.transaction(async () => {
        const grant = await codes.redeem(guess);
        if (!grant) return undefined;
        if (grant.registration) throw wrongCode();
        await db.run`
          UPDATE accounts SET password_hash = ${passwordHash} WHERE id = ${grant.account_id}`;
        await sessions.endAll(grant.account_id);
        return sessions.start(grant.account_id);
      });
      if (!session) throw wrongCode();
      return session;
    },

    signOut: sessions.end,

    /** Whatever else belongs to the account refers to it `ON DELETE CASCADE` and goes with it. */
    remove({ id, email }: Account) {
      return db.transaction(async () => {
        await mail.removeLettersTo(email);
        await db.run`DELETE FROM accounts WHERE id = ${id}`;
      });
    },
  };
}
