import { Lock, ShieldCheck, Trash2 } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { InfoPage, type InfoSection } from '@/ui/page/InfoPage';

const SECTIONS: InfoSection[] = [
  {
    icon: Lock,
    title: { en: 'Where your cycle and diary are kept', hi: 'आपका चक्र और डायरी कहाँ रखे जाते हैं' },
    lines: [
      {
        en: 'Everything you log stays on this phone unless you share it.',
        hi: 'जब तक आप साझा न करें, सब कुछ इसी फ़ोन पर रहता है।',
      },
      {
        kind: 'bullet',
        en: 'A backup is sealed with your password before it leaves.',
        hi: 'बैकअप बाहर जाने से पहले आपके पासवर्ड से सुरक्षित होता है।',
      },
      { kind: 'bullet', en: 'A partner sees what you choose.', hi: 'पार्टनर वही देखता है जो आप चुनें।' },
    ],
  },
  {
    icon: Trash2,
    title: { en: 'Erasing', hi: 'डेटा मिटाना' },
    lines: [{ kind: 'emphasis', en: 'You can erase it all at any time.', hi: 'आप कभी भी सब कुछ मिटा सकती हैं।' }],
  },
];

export function InfoPageSample({ onBack }: { onBack: () => void }) {
  const { pick } = useLanguage();
  const title = pick('Privacy Policy', 'गोपनीयता नीति');
  return (
    <InfoPage
      title={title}
      onBack={onBack}
      hero={{ icon: ShieldCheck, title, badgeText: pick('Works offline', 'ऑफ़लाइन चलता है') }}
      sections={SECTIONS}
      contact={{
        title: pick('Contact Us', 'संपर्क करें'),
        subtitle: pick('We answer every question.', 'हम हर सवाल का जवाब देते हैं।'),
        email: 'support@miravel.example.com',
      }}
      footer={[pick('Made with care in India', 'भारत में प्यार से बनाया गया')]}
    />
  );
}
