import { ChevronRight, ExternalLink, Mail } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, View } from 'react-native';
import { openExternal } from '@/platform/links';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Touchable } from '../controls/Touchable';
import { Badge } from '../display/Badge';
import { Card } from '../display/Card';
import { Dot } from '../display/Dot';
import { Icon, type IconComponent, type IconSource } from '../display/Icon';
import { IconTile } from '../display/IconTile';
import { RowLabel } from '../display/RowLabel';
import { cn } from '../look/cn';
import { legible } from '../look/legible';
import { inkOn, type Tone, useTone } from '../look/tones';
import { Heading } from '../text/Heading';
import { Label } from '../text/Label';
import { Text } from '../text/Text';

/** The theme's accent when absent. */
type Accented = { accentHex?: string };

function useTint(accentHex: string | undefined) {
  const { colors, isDark } = useTheme();
  const accent = accentHex ?? colors.primary;
  return { accent, tint: (onLight: number, onDark: number) => hexWithAlpha(accent, isDark ? onDark : onLight) };
}

export type SettingsTabItem<Key extends string = string> = {
  key: Key;
  label: string;
  icon?: IconComponent;
  /** Shown beside the label while it is above 0. */
  count?: number;
  /** Stands in the count's place while that is 0. */
  hasDot?: boolean;
  /** The colour of the count and the dot. */
  tone?: Tone;
  /** Its width against the 1 of the others, for a single long label. */
  share?: number;
};

type TabsProps<Key extends string> = Accented & {
  tabs: readonly SettingsTabItem<Key>[];
  activeTab: Key;
  onSelect: (key: Key) => void;
  /** Fills the active segment with the accent. */
  filled?: boolean;
  /** For labels too long for equal segments: smaller type, and to each segment the room that its label needs. */
  crowded?: boolean;
};

export function SettingsSegmentedTabs<Key extends string>(props: TabsProps<Key>) {
  const { tabs, activeTab, onSelect, accentHex, filled, crowded } = props;
  const { isSmallPhone } = useResponsiveLayout();
  const textSize = !crowded ? 'text-[13px]' : isSmallPhone ? 'text-[10.5px]' : 'text-xs';
  const { colors, isDark } = useTheme();
  const { accent, tint } = useTint(accentHex);
  const active = { backgroundColor: filled ? accent : colors.card, borderColor: tint(0.22, 0.45) };
  const activeInk = filled ? inkOn(accent) : legible(accent, isDark);

  return (
    <View
      accessibilityRole="tablist"
      className="flex-row rounded-2xl border p-1"
      style={{ backgroundColor: colors.cardSecondary, borderColor: colors.border }}
    >
      {tabs.map(({ key, label, icon, count = 0, hasDot, tone, share }) => {
        const isActive = key === activeTab;
        return (
          <Touchable
            key={key}
            accessibilityRole="tab"
            aria-selected={isActive}
            hitSlop={{ top: 4, bottom: 4 }}
            className={cn(
              'min-h-10 flex-1 flex-row items-center justify-center gap-1.5 rounded-xl border px-1 active:opacity-80',
              crowded && 'flex-auto px-0.5',
            )}
            style={[isActive ? active : { borderColor: 'transparent' }, share !== undefined && { flexGrow: share }]}
            onPress={() => onSelect(key)}
          >
            <Icon icon={icon} size={15} color={isActive ? activeInk : colors.textMuted} />
            <Label
              numberOfLines={1}
              className={cn(textSize, 'shrink text-center leading-5', isActive ? 'font-bold' : 'font-semibold')}
              style={{ color: isActive ? activeInk : colors.textSecondary }}
            >
              {label}
            </Label>
            {count > 0 && (
              <Badge
                label={String(count)}
                size="sm"
                variant="solid"
                className="px-1.5"
                tone={tone ?? (isActive ? activeInk : accent)}
              />
            )}
            {hasDot && count === 0 && <TabDot tone={tone ?? accent} />}
          </Touchable>
        );
      })}
    </View>
  );
}

function TabDot({ tone }: { tone: Tone }) {
  return <Dot color={useTone(tone).strong} size={7} />;
}

export type HeroCardProps = Accented & {
  /** Shown when there is no logo. */
  icon?: IconSource;
  logoSource?: ImageSourcePropType;
  logoAlt?: string;
  logoShape?: 'rect' | 'circle' | 'square';
  title: string;
  subtitle?: string;
  badgeText?: string;
  badgeStyle?: 'badge' | 'text';
  body?: string;
  children?: ReactNode;
};

export function SettingsHeroCard(props: HeroCardProps) {
  const { title, subtitle, badgeText, badgeStyle, body, children } = props;
  const { accent, tint } = useTint(props.accentHex);

  return (
    <Card className="items-center gap-3 rounded-3xl px-5 py-6">
      <Emblem {...props} />
      <View className="gap-0.5">
        <Heading className="text-center">{title}</Heading>
        {subtitle ? <Text className="text-center text-sm text-muted-foreground">{subtitle}</Text> : null}
      </View>
      {badgeText && badgeStyle === 'text' ? (
        <Label className="text-center text-xs font-extrabold uppercase tracking-widest" style={{ color: accent }}>
          {badgeText}
        </Label>
      ) : null}
      {badgeText && badgeStyle !== 'text' ? (
        <View
          className="rounded-full border px-3 py-1"
          style={{ backgroundColor: tint(0.1, 0.18), borderColor: tint(0.22, 0.35) }}
        >
          <Text maxFontSizeMultiplier={0} className="text-center text-xs font-semibold" style={{ color: accent }}>
            {badgeText}
          </Text>
        </View>
      ) : null}
      {body ? <InfoParagraph className="text-center">{body}</InfoParagraph> : null}
      {children}
    </Card>
  );
}

const LOGO_SIZES = {
  rect: { width: 220, height: 52 },
  circle: { width: 76, height: 76, borderRadius: 38 },
  square: { width: 60, height: 60 },
};

function Emblem({ icon, logoSource, logoAlt = 'ZididevOved Logo', logoShape = 'circle', accentHex }: HeroCardProps) {
  const { colors, isDark } = useTheme();
  const { accent, tint } = useTint(accentHex);
  const rim = tint(0.2, 0.35);
  if (!logoSource) return <IconTile icon={icon} tone={accent} size={60} borderColor={rim} />;

  const logo = (
    <Image source={logoSource} accessibilityLabel={logoAlt} resizeMode="contain" style={LOGO_SIZES[logoShape]} />
  );
  if (logoShape !== 'square') return logo;
  return <IconTile icon={logo} size={76} background={isDark ? colors.cardSecondary : '#FFFFFF'} borderColor={rim} />;
}

type SectionCardProps = { icon: IconSource; iconBg?: string; title: string; children?: ReactNode };

export function InfoSectionCard({ icon, iconBg, title, children }: SectionCardProps) {
  return (
    <Card size="sm" className="rounded-2xl p-4 shadow-none">
      <View className="flex-row items-center gap-3">
        <IconTile icon={icon} size={34} background={iconBg} />
        <Heading size="sm" className="flex-1 font-semibold">
          {title}
        </Heading>
      </View>
      <View className="gap-2">{children}</View>
    </Card>
  );
}

export function InfoParagraph({ className, children }: { className?: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <Text className={cn('text-sm leading-[21px]', className)} style={{ color: colors.textSecondary }}>
      {children}
    </Text>
  );
}

export function InfoBulletRow({ text, accentHex }: Accented & { text: string }) {
  const { accent } = useTint(accentHex);
  return (
    <View className="flex-row gap-2.5">
      <View className="mt-[7px] h-1.5 w-1.5 rounded-full" style={{ backgroundColor: accent }} />
      <InfoParagraph className="flex-1">{text}</InfoParagraph>
    </View>
  );
}

type NavRowProps = {
  icon: IconSource;
  iconBg?: string;
  tone?: Tone;
  label: string;
  subtitle?: string;
  external?: boolean;
  className?: string;
  onPress: () => void;
};

/** Brings its own side margins: rows go into a `RowGroup`. */
export function SettingsNavRow({ label, external = false, className, onPress, ...row }: NavRowProps) {
  const { colors } = useTheme();
  return (
    <Touchable className={cn('w-full flex-row items-center gap-3 px-4 py-3', className)} onPress={() => onPress()}>
      <RowLabel title={label} {...row} />
      <Icon icon={external ? ExternalLink : ChevronRight} size={external ? 16 : 18} color={colors.textMuted} />
    </Touchable>
  );
}

export type SupportEmailProps = Accented & { title: string; subtitle: string; email: string };

export function SupportEmailCard({ title, subtitle, email, accentHex }: SupportEmailProps) {
  const { accent } = useTint(accentHex);
  return (
    <Touchable
      accessibilityRole="link"
      className="flex-row items-center gap-3 rounded-3xl border border-border bg-card p-4 active:opacity-80"
      onPress={() => openExternal(`mailto:${email}`)}
    >
      <IconTile icon={Mail} tone={accent} />
      <View className="flex-1 gap-0.5">
        <Heading size="xs" className="font-semibold">
          {title}
        </Heading>
        <Text className="text-xs leading-[18px] text-muted-foreground">{subtitle}</Text>
        <Text className="text-sm font-semibold" style={{ color: accent }}>
          {email}
        </Text>
      </View>
      <ExternalLink size={16} color={accent} />
    </Touchable>
  );
}
