import type { FastifyRequest } from 'fastify';
import { z } from 'zod';
import { DAY_MS, MINUTE_MS } from '@/base/dates';
import { languageFor } from '../core/hindi';
import { check, emailField, nameField, parse, textField } from '../core/input';
import { callerOf, perCallerAnd, requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { inEvenTime } from '../mail/evenTime';
import { migrations } from './migrations';
import { createAccountService, type SignIn } from './service';
import type { Account } from './sessions';
import { signedIn } from './signedIn';

const passwordField = z.string().max(256);
const newPasswordField = passwordField.min(6, 'Password must be at least 6 characters.');

const Address = z.object({ email: emailField });
const Code = Address.extend({ otp: textField(32) });
const Login = Address.extend({
  password: passwordField,
  /** For an account that a code in place of the password has yet to make. */
  first_password: newPasswordField.optional(),
});
const NewPassword = z
  .object({
    password: newPasswordField,
    password_confirmation: passwordField,
  })
  .refine((body) => body.password === body.password_confirmation, {
    path: ['password_confirmation'],
    error: 'The two passwords differ.',
  });
const Registration = NewPassword.safeExtend({
  ...Address.shape,
  name: nameField(100).min(1, 'Please enter your name.'),
});
const FirstPassword = z.object({ password: newPasswordField.optional() }).transform(({ password }) => password);
const Reset = NewPassword.safeExtend(Code.shape);

const addressOf = (request: FastifyRequest) => parse(Address, request.body).email;

const askerOf = (request: FastifyRequest) => ({ caller: callerOf(request), language: languageFor(request) });

const accountFields = ({ id, name, email, created_at, vault_secret }: Account) => ({
  user: { id, name, email, created_at },
  vault_secret,
});

const signInReply = ({ token, account, isNewAccount }: SignIn, message: string) =>
  ok({ message, token, ...accountFields(account), ...(isNewAccount && { is_new_account: true }) });

export const accounts: Subject = {
  name: 'accounts',
  migrations,
  routes(api, context) {
    const service = createAccountService(context);
    const perCaller = requestLimit(api, context, { max: 30, minutes: 1 });
    const forAddress = (max: number, minutes: number, per = perCallerAnd(addressOf)) =>
      requestLimit(api, context, { max, minutes, per });
    // Enough for a campus behind one address. Letters to a crowd of strangers would spoil our sender's name.
    const lettersPerCaller = requestLimit(api, context, {
      max: 100,
      minutes: 60,
      message:
        'This network has asked for too many codes. Please use another one, such as mobile data, or try again in an hour.',
    });
    const sendsLetter = {
      preHandler: [perCaller, forAddress(5, 60), forAddress(10, DAY_MS / MINUTE_MS), lettersPerCaller],
    };
    // The last bounds a guesser with many networks. Should it shut her out too, a code lets her in.
    const triesPassword = { preHandler: [perCaller, forAddress(10, 15), forAddress(100, 15, addressOf)] };
    const triesCode = { preHandler: perCaller };

    api.post('/auth/register', sendsLetter, async (request) => {
      const { name, email } = parse(Registration, request.body);
      await inEvenTime(service.register(name, email, askerOf(request)));
      return ok({ message: 'Check your email for the 6-digit code.' });
    });

    api.post('/auth/forgot-password', sendsLetter, async (request) => {
      await inEvenTime(service.sendResetCode(addressOf(request), askerOf(request)));
      return ok({ message: 'If this email has an account, a 6-digit code is on its way.' });
    });

    api.post('/auth/resend-otp', sendsLetter, async (request) => {
      await inEvenTime(service.resendCode(addressOf(request), askerOf(request)));
      return ok({ message: 'If a code was asked for, a new one is on its way.' });
    });

    api.post('/auth/verify-otp', triesCode, async (request) => {
      const { email, otp } = parse(Code, request.body);
      const session = await service.signInWithCode(
        { email, code: otp, caller: callerOf(request) },
        check(FirstPassword, request.body),
      );
      return signInReply(session, 'Your email is verified.');
    });

    api.post('/auth/reset-password', triesCode, async (request) => {
      const { email, otp, password } = parse(Reset, request.body);
      return signInReply(
        await service.resetPassword({ email, code: otp, caller: callerOf(request) }, password),
        'Password updated.',
      );
    });

    api.post('/auth/login', triesPassword, async (request) => {
      const { email, password, first_password } = parse(Login, request.body);
      const guess = { email, code: password, caller: callerOf(request) };
      return signInReply(await service.signIn(guess, first_password), 'You are signed in.');
    });

    api.get('/auth/me', async (request) => ok(accountFields(signedIn(request))));

    api.post('/auth/logout', async (request) => {
      if (request.account) await service.signOut(request.account.session_hash);
      return ok({ message: 'You are signed out.' });
    });

    api.delete('/auth/account', async (request) => {
      await service.remove(signedIn(request));
      return ok({ message: 'Your account and everything in it have been deleted.' });
    });
  },
};
