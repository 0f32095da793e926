import { useEffect, useLayoutEffect, useRef } from 'react';
import { Animated, View } from 'react-native';
import type { RouteName, ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { page } from '@/platform/page';
import type { AppMode } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { Spinner } from '@/ui/display/Spinner';
import { useLazyPart } from '@/ui/lifecycle/lazyPart';
import { OWN_LAYER, springTo, timeTo, useMotionValue } from '@/ui/motion/motion';
import { useReducedMotion } from '@/ui/motion/useReducedMotion';
import { Text } from '@/ui/text/Text';
import { homeOf } from './navigation';
import { screenFor } from './routes';

type ActiveScreenProps = ScreenNavigationProps & { route: RouteName; appMode: AppMode };

export function ActiveScreen({ route, appMode, ...props }: ActiveScreenProps) {
  const { Component: Screen, retry } = useLazyPart(screenFor(route, appMode));
  const { opacity, offset } = useScreenChange(route);
  const frame = useRef<View>(null);
  const isHome = route === homeOf(appMode);
  // biome-ignore lint/correctness/useExhaustiveDependencies: one route may give way to another of the same screen
  useEffect(() => {
    if (Screen) page.arriveAt(frame.current, isHome);
  }, [Screen, route, isHome]);
  return (
    <Animated.View
      ref={frame}
      testID={Screen && `screen-${route}`}
      style={{ ...OWN_LAYER, flex: 1, opacity, transform: [{ translateY: offset }] }}
    >
      {Screen ? <Screen {...props} /> : <Loading onRetry={retry} />}
    </Animated.View>
  );
}

/** Each new route settles in with a small fade and lift; the first one is simply there. */
function useScreenChange(route: RouteName) {
  const opacity = useMotionValue(1);
  const offset = useMotionValue(0);
  const isCalm = useReducedMotion();
  const shownRoute = useRef(route);

  useLayoutEffect(() => {
    if (shownRoute.current === route) return;
    shownRoute.current = route;
    opacity.setValue(0.88);
    offset.setValue(isCalm ? 0 : 6);
    Animated.parallel([timeTo(opacity, 1, 170), springTo(offset, 0, { speed: 24, bounciness: 3 })]).start();
  }, [route, isCalm, opacity, offset]);

  return { opacity, offset };
}

function Loading({ onRetry }: { onRetry?: () => void }) {
  const { pick } = useLanguage();
  return (
    <View className="flex-1 items-center justify-center gap-4 p-8">
      {onRetry ? (
        <>
          <Text role="alert" className="text-center text-muted-foreground">
            {pick("This page couldn't be opened.", 'यह पेज खुल नहीं पाया।')}
          </Text>
          <Button label={pick('Try again', 'फिर से कोशिश करें')} variant="soft" onPress={onRetry} />
        </>
      ) : (
        <Spinner size="large" />
      )}
    </View>
  );
}
