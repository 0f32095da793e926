import type { Bilingual } from '@/base/text';
import type { PartnerConnection, PartnerPermissions } from '@/storage/types';
import { isShared } from '../permissions';

/** All that she can set on a link. */
export type LinkSettings = PartnerPermissions & { auto_email_updates: boolean };

export type SharingSwitch = {
  /** It is on while all of these are, and sets them together. */
  sets: (keyof LinkSettings)[];
  title: Bilingual;
  subtitle: Bilingual;
  /** Its name on a link's card. */
  short: Bilingual;
};

export const LETTERS_SWITCH: SharingSwitch = {
  sets: ['auto_email_updates'],
  title: { en: 'Auto Email Updates', hi: 'स्वचालित ईमेल अपडेट' },
  subtitle: { en: 'Email summary on phase updates', hi: 'चक्र बदलने पर ईमेल सूचना' },
  short: { en: 'Auto emails', hi: 'स्वचालित ईमेल' },
};

export const SHARING_SWITCHES: SharingSwitch[] = [
  {
    sets: ['share_next_period'],
    title: { en: 'Next Period Expected Date', hi: 'अगली माहवारी की तारीख' },
    subtitle: { en: 'Countdown so they can prepare', hi: 'उन्हें पता रहेगा कब सहयोग देना है' },
    short: { en: 'Next period', hi: 'अगली माहवारी' },
  },
  {
    sets: ['share_cycle_phase', 'share_fertility'],
    title: { en: 'Cycle Phase & Ovulation Window', hi: 'चक्र चरण व ओव्यूलेशन' },
    subtitle: { en: 'Fertility window & cycle tracking', hi: 'फॉलिक्युलर, ओव्यूलेशन व ल्यूटियल चरण' },
    short: { en: 'Phase & ovulation', hi: 'चरण व ओव्यूलेशन' },
  },
  {
    sets: ['share_moods'],
    title: { en: 'Mood & Partner Support Tips', hi: 'दैनिक मूड व देखभाल सुझाव' },
    subtitle: { en: 'Practical suggestions to support you', hi: 'सहयोग के व्यावहारिक सुझाव' },
    short: { en: 'Mood & tips', hi: 'मूड व सुझाव' },
  },
  LETTERS_SWITCH,
];

/** No switch stands for a pregnancy, so she has to be told before she enters one. */
export const PREGNANCY_IS_SHARED: Bilingual = {
  en: 'In Pregnancy Mode, your week and due date are always shared.',
  hi: 'गर्भावस्था मोड में आपका सप्ताह और प्रसव तिथि हमेशा साझा होते हैं।',
};

/** After her no, until she agrees. */
export const PREGNANCY_IS_PRIVATE: Bilingual = {
  en: 'Your pregnancy is not shared yet. "Sync" asks you first.',
  hi: 'आपकी गर्भावस्था अभी साझा नहीं है। "सिंक" पहले आपसे पूछेगा।',
};

export const isOn = ({ sets }: SharingSwitch, settings: Partial<LinkSettings>): boolean =>
  sets.every((name) => settings[name] !== false);

export const isOnFor = (one: SharingSwitch, { permissions, auto_email_updates }: PartnerConnection): boolean =>
  isOn(one, { ...permissions, auto_email_updates });

/** Where the form starts: what is off on any of her links is off. */
export function settingsOf(links: PartnerConnection[]): LinkSettings {
  const onAll = (...names: (keyof PartnerPermissions)[]) =>
    links.every(({ permissions }) => names.every((name) => isShared(permissions, name)));
  const sharesPhase = onAll('share_cycle_phase', 'share_fertility');
  return {
    share_next_period: onAll('share_next_period'),
    share_cycle_phase: sharesPhase,
    share_fertility: sharesPhase,
    share_moods: onAll('share_moods'),
    share_symptoms: false,
    share_pregnancy: onAll('share_pregnancy'),
    auto_email_updates: links.every((link) => link.auto_email_updates !== false),
  };
}
