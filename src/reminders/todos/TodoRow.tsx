import { Bell, BellOff, Check, Trash2 } from 'lucide-react-native';
import { useEffect } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Text } from '@/ui/text/Text';
import type { TodoItem } from '../todoService';
import { TODO_CATEGORIES } from './todoCatalog';

type TodoRowProps = {
  todo: TodoItem;
  onToggle: (id: string) => void;
  onBell: (id: string) => void;
  onDelete: (id: string) => void;
};

export function TodoRow({ todo, onToggle, onBell, onDelete }: TodoRowProps) {
  const { id, title, completed, reminderEnabled } = todo;
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const category = TODO_CATEGORIES.find((one) => one.id === todo.category);

  return (
    <Card className="flex-row items-center gap-0 rounded-2xl p-0 pr-1 shadow-none">
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={title}
        aria-checked={completed}
        className="flex-1 flex-row items-center gap-3 py-3 pl-3.5 pr-1"
        onPress={() => onToggle(id)}
      >
        <TickBox isTicked={completed} />
        <View className="flex-1 gap-1">
          <Text
            strikeThrough={completed}
            className="text-[15px] font-semibold leading-[22px]"
            style={{ color: completed ? colors.textMuted : colors.textPrimary }}
          >
            {title}
          </Text>
          {category && (
            <Badge
              label={category[language]}
              tone={completed ? 'neutral' : category.tone}
              size="sm"
              className="self-start"
            />
          )}
        </View>
      </Touchable>
      {/* The bell's room stays when it goes, so that a tick doesn't break the title's lines anew. */}
      <View className="w-11">
        {!completed && (
          <MiravelIconButton
            accessibilityLabel={pick(`Daily reminder: ${title}`, `दैनिक रिमाइंडर: ${title}`)}
            aria-selected={reminderEnabled}
            icon={reminderEnabled ? Bell : <BellOff size={18} color={colors.textMuted} />}
            variant={reminderEnabled ? 'soft' : 'ghost'}
            onPress={() => onBell(id)}
          />
        )}
      </View>
      <MiravelIconButton
        accessibilityLabel={pick(`Delete: ${title}`, `हटाएं: ${title}`)}
        icon={<Trash2 size={18} color={colors.textMuted} />}
        variant="ghost"
        haptic="light"
        onPress={() => onDelete(id)}
      />
    </Card>
  );
}

const FILL = { borderRadius: 8, alignItems: 'center', justifyContent: 'center' } as const;

function TickBox({ isTicked }: { isTicked: boolean }) {
  const { colors } = useTheme();
  const isCalm = useReducedMotion();
  const fill = useMotionValue(isTicked ? 1 : 0);

  useEffect(() => {
    const move = timeTo(fill, isTicked ? 1 : 0, isCalm ? 0 : 220, { easing: Easing.out(Easing.quad) });
    move.start();
    return () => move.stop();
  }, [fill, isTicked, isCalm]);

  const scale = fill.interpolate({ inputRange: [0, 0.7, 1], outputRange: [0.4, 1.18, 1] });
  return (
    <View className="h-6 w-6">
      <View
        className="flex-1 rounded-lg border-2"
        style={{ borderColor: isTicked ? colors.primary : colors.textMuted }}
      />
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          FILL,
          { backgroundColor: colors.primary, opacity: fill, transform: [{ scale }] },
        ]}
      >
        <Check size={16} strokeWidth={3} color="#FFFFFF" />
      </Animated.View>
    </View>
  );
}
