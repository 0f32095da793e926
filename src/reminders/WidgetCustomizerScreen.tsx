import { Check, CircleAlert, Sparkles } from 'lucide-react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { widgetModule } from '@/platform/widgetModule';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { Notice } from '@/ui/display/Notice';
import { Skeleton } from '@/ui/display/Skeleton';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { HowToAdd, PaletteChoice, StylePreview, WidgetOptions } from './widgets/sections';
import { useWidgetChoices } from './widgets/useWidgetChoices';

export function WidgetCustomizerScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { pick } = useLanguage();
  const toast = useToast();
  const { config, figures, isApplied, choose, tryAgain, handleApplyChanges } = useWidgetChoices(toast);
  const hasWidgets = widgetModule.isAvailable();

  const applyButton = config && (
    <Button
      label={isApplied ? pick('Applied to Home Screen!', 'सफलतापूर्वक लागू हुआ!') : pick('Save & Apply', 'विजेट्स पर लागू करें')}
      icon={isApplied ? Check : Sparkles}
      tone={isApplied ? 'success' : 'accent'}
      size="lg"
      haptic="none"
      onPress={handleApplyChanges}
    />
  );

  return (
    <Page title={pick('Home Widgets', 'होम स्क्रीन विजेट')} onBack={onBack} toast={toast} footer={applyButton}>
      {!hasWidgets && (
        <Notice
          message={pick("Home screen widgets aren't part of this version.", 'इस संस्करण में होम स्क्रीन विजेट उपलब्ध नहीं हैं।')}
        />
      )}
      {config === undefined && <Skeleton className="h-72 rounded-3xl" />}
      {config === null && (
        <EmptyState
          icon={CircleAlert}
          tone="destructive"
          title={pick("Your widget choices couldn't be read.", 'आपकी विजेट सेटिंग्स पढ़ी नहीं जा सकीं।')}
        >
          <Button label={pick('Try again', 'फिर से कोशिश करें')} variant="soft" onPress={tryAgain} />
        </EmptyState>
      )}
      {config && (
        <>
          <StylePreview config={config} figures={figures} />
          <Animated3DEntrance delay={80}>
            <PaletteChoice config={config} onChoose={choose} />
          </Animated3DEntrance>
          <Animated3DEntrance delay={120}>
            <WidgetOptions config={config} onChoose={choose} />
          </Animated3DEntrance>
          {hasWidgets && (
            <Animated3DEntrance delay={160}>
              <HowToAdd />
            </Animated3DEntrance>
          )}
        </>
      )}
    </Page>
  );
}
