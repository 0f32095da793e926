import { type ReactNode, type Ref, useState } from 'react';
import { RefreshControl, View } from 'react-native';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '../look/cn';
import { ModernToast } from '../overlays/ModernToast';
import type { Toast } from '../overlays/useToast';
import { Box } from './Box';
import { EndsAboveKeyboard } from './EndsAboveKeyboard';
import { ScrollView, type ScrollViewHandle } from './ScrollView';
import { type PageHeaderProps, SettingsPageHeader } from './SettingsPageHeader';

export type PageProps = Partial<PageHeaderProps> & {
  /** Stays in place under the title bar, or in its stead when there is no `title`: a greeting, tabs, a search field. */
  header?: ReactNode;
  /** Stays in place at the bottom: a save button. */
  footer?: ReactNode;
  toast?: Toast;
  /** Pull to refresh. The spinner shows until it has ended; a failure is the caller's to report. */
  onRefresh?: () => unknown;
  /** False for a page that scrolls a list of its own, or not at all. */
  scrollable?: boolean;
  /** False while a drag on the page belongs to something else, such as a game's board. */
  scrollEnabled?: boolean;
  /** False for a page that stops dead at its ends. */
  bounces?: boolean;
  scrollRef?: Ref<ScrollViewHandle>;
  /** The space below the last block. */
  bottomSpace?: number;
  /** Classes of the column, which by default sets its blocks 16 apart. */
  className?: string;
  children?: ReactNode;
};

/** The frame of a screen: title bar, a centred column that scrolls, and the toast above both. It ends above the keyboard. */
export function Page({ scrollRef, ...props }: PageProps) {
  const { title, subtitle, onBack, rightSlot, header, footer, toast, onRefresh, scrollable = true } = props;
  const { colors } = useTheme();
  const { contentMaxWidth, pageHorizontalPadding } = useResponsiveLayout();
  const [isRefreshing, setRefreshing] = useState(false);
  const column = { maxWidth: contentMaxWidth, paddingHorizontal: pageHorizontalPadding };

  async function refresh() {
    setRefreshing(true);
    await Promise.allSettled([onRefresh?.()]);
    setRefreshing(false);
  }

  const content = (
    <View
      className={cn('w-full gap-4 self-center pt-4', scrollable ? 'grow' : 'flex-1', props.className)}
      style={column}
    >
      {props.children}
    </View>
  );

  return (
    <Box className="flex-1 bg-background">
      {toast && <ModernToast toast={toast} onHide={toast.hide} />}
      {title !== undefined && (
        <SettingsPageHeader
          title={title}
          subtitle={subtitle}
          onBack={onBack}
          backLabel={props.backLabel}
          rightSlot={rightSlot}
        />
      )}
      {header && (
        <View className="w-full self-center pb-1 pt-3" style={column}>
          {header}
        </View>
      )}
      <EndsAboveKeyboard>
        {scrollable ? (
          <ScrollView
            ref={scrollRef}
            className="flex-1"
            scrollEnabled={props.scrollEnabled}
            bounces={props.bounces}
            overScrollMode={props.bounces === false ? 'never' : undefined}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ flexGrow: 1, paddingBottom: props.bottomSpace ?? 36 }}
            refreshControl={
              onRefresh && (
                <RefreshControl
                  refreshing={isRefreshing}
                  onRefresh={refresh}
                  colors={[colors.primary]}
                  progressBackgroundColor={colors.card}
                />
              )
            }
          >
            {content}
          </ScrollView>
        ) : (
          content
        )}
        {footer && (
          <Box className="border-t bg-card">
            <View className="w-full gap-3 self-center py-3" style={column}>
              {footer}
            </View>
          </Box>
        )}
      </EndsAboveKeyboard>
    </Box>
  );
}
