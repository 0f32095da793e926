import type { Vibration } from './vibration';

const refuse = () => Promise.reject(new Error('A browser can only play vibration patterns.'));

export const vibration: Vibration = {
  selection: refuse,
  impact: refuse,
  notification: refuse,

  vibrate(pattern) {
    // Before the first tap the browser refuses, and complains in the console.
    if (!navigator.userActivation?.hasBeenActive) return;
    // Its patterns begin with a pulse, ours with a pause.
    navigator.vibrate?.(typeof pattern === 'number' ? pattern : [0, ...pattern]);
  },
};
