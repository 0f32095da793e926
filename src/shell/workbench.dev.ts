import { Shapes } from 'lucide-react-native';
import { useEffect } from 'react';
import type { RouteName } from '@/base/routeNames';
import { laterCode } from '@/platform/laterCode';
import { lazyPart } from '@/ui/lifecycle/lazyPart';

/** Services to try from the browser's console: `(await workbench.load.api()).apiService`. */
const MODULES = {
  api: () => import('@/api/apiService'),
  partner: () => laterCode.import(() => import('@/partner/partnerService')),
  storage: () => import('@/storage/storageService'),
};

declare global {
  var workbench: { navigate: (route: RouteName) => void; load: typeof MODULES } | undefined;
}

export const WORKBENCH_SCREENS = {
  Gallery: lazyPart(async () => (await import('./gallery/GalleryScreen')).GalleryScreen),
};

export const WORKBENCH_MENU = [
  { route: 'Gallery', label: { en: 'Gallery of controls', hi: 'कंट्रोल गैलरी' }, icon: Shapes },
];

/** Lets scripts steer the app, from the moment that it has started. */
export function useWorkbench(navigate: (route: RouteName) => void, isReady: boolean): void {
  useEffect(() => {
    if (isReady) globalThis.workbench = { navigate, load: MODULES };
  }, [navigate, isReady]);
}
