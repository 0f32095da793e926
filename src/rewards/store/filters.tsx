import { ArrowUpDown, Baby, Coffee, Flame, Heart, Moon, Search, ShieldCheck, Sparkles, X } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { countOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { inkOn, useTone } from '@/ui/look/tones';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { Label } from '@/ui/text/Label';
import type { CategoryChip, CategoryKey, SortKey } from './browsing';

const CATEGORIES = {
  all: { label: 'store.catAll', icon: undefined, tone: 'accent' },
  best_fit: { label: 'store.catBestFit', icon: Sparkles, tone: 'accent' },
  period_relief: { label: 'store.catPeriodRelief', icon: Flame, tone: 'destructive' },
  teas_treats: { label: 'store.catTeasTreats', icon: Coffee, tone: 'warning' },
  sleep_spa: { label: 'store.catSleepSpa', icon: Moon, tone: 'purple' },
  mother_care: { label: 'store.catMotherCare', icon: Baby, tone: 'success' },
  hygiene: { label: 'store.catHygiene', icon: ShieldCheck, tone: 'info' },
  saved: { label: 'store.catSaved', icon: Heart, tone: 'destructive' },
} as const satisfies Record<CategoryKey, unknown>;

const SORT_LABELS = {
  recommended: 'store.sortRecommended',
  popular: 'store.sortPopular',
  price_low: 'store.sortPriceLow',
  price_high: 'store.sortPriceHigh',
} as const satisfies Record<SortKey, string>;

export function SearchBox({ value, onChange }: { value: string; onChange: (text: string) => void }) {
  const { t } = useLanguage();
  return (
    <Field
      icon={Search}
      placeholder={t('store.searchPlaceholder')}
      returnKeyType="search"
      autoCorrect={false}
      inputClassName="text-[13px] web:text-ellipsis"
      value={value}
      onChangeText={onChange}
      trailing={
        value !== '' && (
          <MiravelIconButton
            icon={X}
            variant="ghost"
            accessibilityLabel={t('store.clearFilters')}
            className="-mr-3"
            onPress={() => onChange('')}
          />
        )
      }
    />
  );
}

type CategoryRowProps = { chips: CategoryChip[]; active: CategoryKey; onSelect: (key: CategoryKey) => void };

export function CategoryRow({ chips, active, onSelect }: CategoryRowProps) {
  return (
    <SidewaysRow>
      {chips.map((chip) => (
        <CategoryButton key={chip.key} chip={chip} isActive={chip.key === active} onPress={() => onSelect(chip.key)} />
      ))}
    </SidewaysRow>
  );
}

function CategoryButton({ chip, isActive, onPress }: { chip: CategoryChip; isActive: boolean; onPress: () => void }) {
  const { t } = useLanguage();
  const { colors } = useTheme();
  const { label, icon: Drawing, tone } = CATEGORIES[chip.key];
  const { strong } = useTone(tone);
  const ink = isActive ? inkOn(colors.primary) : strong;
  const isFilled = chip.key === 'saved' && (isActive || Boolean(chip.count));
  return (
    <Chip
      size="sm"
      label={chip.count ? `${t(label)} (${chip.count})` : t(label)}
      icon={Drawing && <Drawing size={14} color={ink} fill={isFilled ? ink : 'none'} />}
      selected={isActive}
      style={!isActive && { backgroundColor: colors.card }}
      onPress={onPress}
    />
  );
}

export function ResultsBar({ count, sort, onSort }: { count: number; sort: SortKey; onSort: (key: SortKey) => void }) {
  const { t, pick } = useLanguage();
  const [isOpen, setOpen] = useState(false);

  function choose(key: SortKey) {
    setOpen(false);
    onSort(key);
  }

  return (
    <View className="gap-2.5">
      <View className="flex-row items-center justify-between gap-3">
        <Label
          accessibilityLiveRegion="polite"
          className="text-xs font-bold uppercase leading-[18px] text-muted-foreground"
        >
          {pick(countOf(count, 'product'), `${count} उत्पाद`)}
        </Label>
        <Chip
          size="sm"
          variant="soft"
          icon={ArrowUpDown}
          label={t(SORT_LABELS[sort])}
          selected={isOpen}
          aria-selected={undefined}
          aria-expanded={isOpen}
          className="shrink"
          onPress={() => setOpen(!isOpen)}
        />
      </View>
      {isOpen && (
        <View className="flex-row flex-wrap gap-2">
          {(Object.keys(SORT_LABELS) as SortKey[]).map((key) => (
            <Chip
              key={key}
              size="sm"
              variant="soft"
              label={t(SORT_LABELS[key])}
              selected={key === sort}
              onPress={() => choose(key)}
            />
          ))}
        </View>
      )}
    </View>
  );
}
