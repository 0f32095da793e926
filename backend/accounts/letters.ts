import { CODE_LIFE_MINUTES } from '@/base/config';

const CODE_NOTE = `It works once, within ${CODE_LIFE_MINUTES} minutes. If you did not ask for it, you can ignore this letter.`;

export const confirmationLetter = (code: string) => ({
  subject: 'Your Miravel verification code',
  body: `Your code is ${code}. Enter it in the app to finish creating your account.\n\n${CODE_NOTE}`,
});

export const resetLetter = (code: string) => ({
  subject: 'Your Miravel password reset code',
  body: `Your code is ${code}. Enter it in the app to get back into your account.\n\n${CODE_NOTE}`,
});

export const ALREADY_REGISTERED_LETTER = {
  subject: 'You already have a Miravel account',
  body: 'Someone asked to create an account for this address, which already has one. If it was you, sign in instead, or ask for a password reset code in the app. Nothing has changed.',
};
