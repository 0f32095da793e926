import { Baby, ChevronDown, Globe, Heart, HeartHandshake } from 'lucide-react-native';
import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Icon, type IconComponent } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { useOnboarding } from '../flow';
import { ChoiceRow } from './ChoiceRow';
import { GlowingLogo } from './GlowingLogo';
import { Sheet } from './Sheet';

const LANGUAGES = [
  { code: 'en', name: 'English', englishName: 'English' },
  { code: 'hi', name: 'हिंदी', englishName: 'Hindi' },
] as const;

const EXPERIENCES = {
  period: {
    icon: Heart,
    en: { title: 'Period Tracking', subtitle: 'Personal cycles, ovulation & wellness' },
    hi: { title: 'पीरियड ट्रैकिंग', subtitle: 'व्यक्तिगत चक्र, ओव्यूलेशन और स्वास्थ्य' },
  },
  mother: {
    icon: Baby,
    en: { title: 'Mother & Pregnancy', subtitle: 'Pregnancy milestones & due date care' },
    hi: { title: 'मातृत्व और गर्भावस्था', subtitle: 'सप्ताह-दर-सप्ताह गर्भावस्था देखभाल' },
  },
  partner: {
    icon: HeartHandshake,
    en: { title: 'Partner Mode', subtitle: "Follow partner's shared cycle & care tips" },
    hi: { title: 'पार्टनर मोड', subtitle: 'साथी का साझा चक्र और देखभाल युक्तियाँ देखें' },
  },
};
const MODES = ['period', 'mother', 'partner'] as const;

const SHEET_WIDTH = 520;
const SHORT_WINDOW = 720;

/** The welcome gives the logo all the room there is; a short window sets it beside the name. */
export function Header({ isWelcome }: { isWelcome: boolean }) {
  const { t } = useLanguage();
  const isShort = useResponsiveLayout().height < SHORT_WINDOW;
  const logoSize = isWelcome ? 112 : 76;
  return (
    <View className={cn('items-center gap-3', isWelcome && !isShort && 'pb-4')}>
      <View className={cn('items-center gap-3', isShort && 'flex-row')}>
        <GlowingLogo size={isShort ? 40 : logoSize} />
        <Heading size="xl" aria-level={1} className="font-extrabold">
          {t('appName')}
        </Heading>
      </View>
      <View className="flex-row flex-wrap justify-center gap-2">
        <LanguageChoice />
        <ExperienceChoice />
      </View>
    </View>
  );
}

function LanguageChoice() {
  const { flow } = useOnboarding();
  const { language, setLanguage, pick } = useLanguage();
  const [languageSheetOpen, setOpen] = useState(false);
  return (
    <>
      <Pill
        icon={Globe}
        text={pick('English', 'हिंदी')}
        label={pick('Select Language', 'भाषा चुनें')}
        onPress={() => setOpen(true)}
      />
      <Sheet
        isOpen={languageSheetOpen}
        title={pick('Choose Language', 'भाषा चुनें')}
        maxWidth={SHEET_WIDTH}
        onClose={() => setOpen(false)}
      >
        {LANGUAGES.map(({ code, name, englishName }) => (
          <ChoiceRow
            key={code}
            title={name}
            subtitle={englishName}
            isChosen={code === language}
            onPress={() => {
              setLanguage(code);
              flow.change({ hasChosenLanguage: true });
              setOpen(false);
            }}
          />
        ))}
      </Sheet>
    </>
  );
}

function ExperienceChoice() {
  const { form, flow } = useOnboarding();
  const { language, t, pick } = useLanguage();
  const [appModeSheetOpen, setOpen] = useState(false);
  const chosen = form.selectedAppMode;
  return (
    <>
      <Pill
        icon={EXPERIENCES[chosen].icon}
        text={t(`appMode.${chosen}Short`)}
        label="Select App Experience"
        onPress={() => setOpen(true)}
      />
      <Sheet
        isOpen={appModeSheetOpen}
        title={pick('App Experience', 'ऐप अनुभव')}
        maxWidth={SHEET_WIDTH}
        onClose={() => setOpen(false)}
      >
        {MODES.map((mode) => (
          <ChoiceRow
            key={mode}
            {...EXPERIENCES[mode][language]}
            picture={<IconTile icon={EXPERIENCES[mode].icon} tone={mode === chosen ? 'accent' : 'neutral'} />}
            isChosen={mode === chosen}
            onPress={() => {
              flow.change({ selectedAppMode: mode });
              setOpen(false);
            }}
          />
        ))}
      </Sheet>
    </>
  );
}

type PillProps = { icon: IconComponent; text: string; label: string; onPress: () => void };

function Pill({ icon, text, label, onPress }: PillProps) {
  const { colors } = useTheme();
  return (
    <Touchable
      accessibilityLabel={label}
      accessibilityValue={{ text }}
      hitSlop={4}
      className="min-h-9 flex-row items-center gap-1.5 rounded-full border pl-3 pr-2.5"
      style={{ backgroundColor: colors.card, borderColor: colors.border }}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
    >
      <Icon icon={icon} size={15} color={colors.primary} />
      <Label className="text-[13px] font-semibold leading-5" style={{ color: colors.textPrimary }}>
        {text}
      </Label>
      <ChevronDown size={14} color={colors.textMuted} />
    </Touchable>
  );
}
