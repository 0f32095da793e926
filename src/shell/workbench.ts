import type { RouteName } from '@/base/routeNames';

// A release has no workbench. Development builds get `workbench.dev.ts` in this file's place (metro.config.js).

export const WORKBENCH_SCREENS = {};

export const WORKBENCH_MENU = [];

export function useWorkbench(_navigate: (route: RouteName) => void, _isReady: boolean): void {}
