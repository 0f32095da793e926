import type { TextInputProps } from 'react-native';
import { apiService } from '@/api/apiService';
import type { TICKET_CATEGORIES } from '@/api/ticketCategories';
import type { Bilingual } from '@/base/text';

export type Category = keyof typeof TICKET_CATEGORIES;

export const CATEGORIES: readonly (Bilingual & { key: Category })[] = [
  { key: 'sync_issue', en: 'Cloud Sync or Restore', hi: 'क्लाउड सिंक या रिस्टोर' },
  { key: 'app_lock_bug', en: 'App Lock / PIN', hi: 'ऐप लॉक / पिन' },
  { key: 'cycle_prediction', en: 'Cycle Prediction', hi: 'चक्र का अनुमान' },
  { key: 'privacy_question', en: 'Privacy Inquiry', hi: 'गोपनीयता प्रश्न' },
  { key: 'general_help', en: 'Bug / Help', hi: 'सामान्य सहायता' },
];

export const NO_ENTRIES = { name: '', email: '', phone: '', subject: '', message: '' };

export type Entries = typeof NO_ENTRIES;
export type FieldName = keyof Entries;
export type FieldErrors = Partial<Record<FieldName, Bilingual>>;

export type SupportTicketRequest = Omit<Entries, 'phone'> & { category: Category };
export type ContactMessageRequest = Entries;

type FormField = { name: FieldName; label: Bilingual; placeholder: Bilingual; input?: TextInputProps };

type Form = {
  heading: Bilingual;
  fields: readonly FormField[];
  submitLabel: Bilingual;
  send: (entries: Entries, category: Category) => Promise<unknown>;
  sent: (email: string) => Bilingual;
  notSent: Bilingual;
};

const NAME = {
  name: 'name',
  placeholder: { en: 'Enter your name', hi: 'अपना नाम दर्ज करें' },
  input: { autoComplete: 'name', autoCapitalize: 'words' },
} as const;
const EMAIL: FormField = {
  name: 'email',
  label: { en: 'Email Address', hi: 'ईमेल पता' },
  placeholder: { en: 'you@example.com', hi: 'अपना ईमेल दर्ज करें' },
  input: { keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false, autoComplete: 'email' },
};
const SUBJECT = { name: 'subject', label: { en: 'Subject', hi: 'विषय' } } as const;
const MESSAGE = { name: 'message', input: { multiline: true, style: { height: 116 } } } as const;

function tidied({ name, email, phone, subject, message }: Entries): ContactMessageRequest {
  return {
    name: name.trim(),
    email: email.trim().toLowerCase(),
    phone: phone.trim(),
    subject: subject.trim(),
    message: message.trim(),
  };
}

export type FormKey = 'ticket' | 'contact';

export const FORMS: Record<FormKey, Form> = {
  ticket: {
    heading: { en: 'Open a Support Request', hi: 'सहायता अनुरोध दर्ज करें' },
    fields: [
      { ...NAME, label: { en: 'Your Name', hi: 'आपका नाम' } },
      EMAIL,
      { ...SUBJECT, placeholder: { en: 'Brief summary', hi: 'संक्षिप्त विषय लिखें' } },
      {
        ...MESSAGE,
        label: { en: 'Details', hi: 'विवरण' },
        placeholder: { en: 'Describe what happened...', hi: 'बताएं कि क्या हुआ...' },
      },
    ],
    submitLabel: { en: 'Submit Ticket', hi: 'टिकट सबमिट करें' },
    send(entries, category) {
      const { name, email, subject, message } = tidied(entries);
      return apiService.submitReport({ name, email, category, subject, message } satisfies SupportTicketRequest);
    },
    sent: (email) => ({
      en: `Ticket submitted. We will reply to ${email}.`,
      hi: `टिकट दर्ज हुई। टीम ${email} पर उत्तर देगी।`,
    }),
    notSent: { en: 'Could not send report.', hi: 'रिपोर्ट भेजी नहीं जा सकी।' },
  },
  contact: {
    heading: { en: 'Message Miravel Care', hi: 'मिरावेल केयर टीम से जुड़ें' },
    fields: [
      { ...NAME, label: { en: 'Full Name', hi: 'पूरा नाम' } },
      EMAIL,
      {
        name: 'phone',
        label: { en: 'Phone Number (Optional)', hi: 'फ़ोन नंबर (वैकल्पिक)' },
        placeholder: { en: 'Phone number', hi: 'फ़ोन नंबर' },
        input: { keyboardType: 'phone-pad', autoComplete: 'tel' },
      },
      { ...SUBJECT, placeholder: { en: 'Enter subject', hi: 'विषय दर्ज करें' } },
      {
        ...MESSAGE,
        label: { en: 'Message', hi: 'संदेश' },
        placeholder: { en: 'Write your message...', hi: 'अपना संदेश लिखें...' },
      },
    ],
    submitLabel: { en: 'Send Message', hi: 'संदेश भेजें' },
    send: (entries) => apiService.submitContact(tidied(entries)),
    sent: () => ({ en: 'Message sent! We will get back to you shortly.', hi: 'संदेश प्राप्त हुआ! हम शीघ्र उत्तर देंगे।' }),
    notSent: { en: 'Could not send message.', hi: 'संदेश भेजा नहीं जा सका।' },
  },
};

const SHORTEST_MESSAGE = 10;

export function validateFields({ email, subject, message }: Entries): FieldErrors {
  const errors: FieldErrors = {};
  if (!email.includes('@')) errors.email = { en: 'Please enter a valid email address.', hi: 'कृपया वैध ईमेल पता दर्ज करें।' };
  if (!subject.trim()) errors.subject = { en: 'Please enter a brief subject.', hi: 'कृपया विषय दर्ज करें।' };
  if (message.trim().length < SHORTEST_MESSAGE) {
    errors.message = { en: 'Please write at least 10 characters.', hi: 'कम से कम 10 अक्षरों में विवरण लिखें।' };
  }
  return errors;
}
