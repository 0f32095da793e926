import { useState } from 'react';

export type ToastType = 'success' | 'error' | 'info' | 'warning';

export type ToastState = {
  visible: boolean;
  message: string;
  type: ToastType;
  /** Tells a message from the same one said again. */
  serial?: number;
};

type ToastActions = Record<ToastType, (message: string) => void> & {
  show: (message: string, type?: ToastType) => void;
  /** Whatever shows, or only the message of that number: its time may run out while the next one is on its way. */
  hide: (serial?: number) => void;
};

export type Toast = ToastState & ToastActions;

function createActions(update: (change: (state: ToastState) => ToastState) => void): ToastActions {
  const show = (message: string, type: ToastType = 'success') =>
    update(({ serial = 0 }) => ({ visible: true, message, type, serial: serial + 1 }));
  return {
    show,
    success: (message) => show(message, 'success'),
    error: (message) => show(message, 'error'),
    info: (message) => show(message, 'info'),
    warning: (message) => show(message, 'warning'),
    hide: (serial) =>
      update((state) => (serial === undefined || serial === state.serial ? { ...state, visible: false } : state)),
  };
}

/**
 * A screen's toast, for `<Page toast={toast}>` or `<ModernToast toast={toast} onHide={toast.hide} />`.
 * The toast plays the haptic of its type. The actions never change, so an effect may depend on `toast.error`.
 */
export function useToast(): Toast {
  const [state, setState] = useState<ToastState>({ visible: false, message: '', type: 'success' });
  const [actions] = useState(() => createActions(setState));
  return { ...state, ...actions };
}
