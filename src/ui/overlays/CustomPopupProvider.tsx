import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { type SystemAlertRequest, systemAlert } from '@/platform/systemAlert';
import { hasJustTapped } from '../controls/tapRun';
import { CustomPopupModal, type PopupRequest, type PopupType } from './CustomPopupModal';

export type { PopupRequest } from './CustomPopupModal';

export type CustomPopupContextValue = {
  show(request: PopupRequest): void;
  confirm(
    title: string,
    message: string,
    onConfirm?: () => void,
    onCancel?: () => void,
    confirmText?: string,
    cancelText?: string,
  ): void;
  alert(title: string, message: string, type?: PopupType, onConfirm?: () => void): void;
  close(): void;
};

type PopupState = { request?: PopupRequest; visible: boolean };

const PopupContext = createContext<CustomPopupContextValue | null>(null);

let globalHandler: ((request: PopupRequest) => void) | undefined;

function registerGlobalHandler(show: (request: PopupRequest) => void) {
  globalHandler = show;
  return () => {
    globalHandler = undefined;
  };
}

/** For code outside the component tree. */
export function showGlobalPopup(request: PopupRequest): void {
  if (globalHandler) globalHandler(request);
  else console.warn('[CustomPopup] Global handler not registered yet.');
}

/** A question that a service puts between her tap and its outcome. Anything but the confirming button is a no. */
export function askInGlobalPopup(question: Pick<PopupRequest, 'title' | 'message' | 'confirmText' | 'cancelText'>) {
  return new Promise<boolean>((answer) => {
    if (!globalHandler) return answer(false);
    const answers = { onConfirm: () => answer(true), onGone: () => answer(false) };
    globalHandler({ ...question, ...answers, type: 'confirm', comesUnasked: true });
  });
}

export function useCustomPopup(): CustomPopupContextValue {
  const popup = use(PopupContext);
  if (!popup) throw new Error('useCustomPopup must be used within a CustomPopupProvider');
  return popup;
}

function createOperations(update: (change: (state: PopupState) => PopupState) => void): CustomPopupContextValue {
  // A copy, so that the same request shown again counts as a new one. What a server answers comes when it comes.
  function show(request: PopupRequest) {
    const shown = { comesUnasked: !hasJustTapped(), ...request };
    update(() => ({ request: shown, visible: true }));
  }
  return {
    show,
    confirm: (title, message, onConfirm, onCancel, confirmText = 'Confirm', cancelText = 'Cancel') =>
      show({ type: 'confirm', title, message, onConfirm, onCancel, confirmText, cancelText }),
    alert: (title, message, type = 'info', onConfirm) => show({ type, title, message, onConfirm, confirmText: 'OK' }),
    close: () => update((state) => ({ ...state, visible: false })),
  };
}

/** The browser has no system alert with our buttons, so the popup stands in. */
function toPopupRequest({ title, message, buttons }: SystemAlertRequest): PopupRequest {
  const confirm = buttons.filter(({ style }) => style !== 'cancel').at(-1) ?? buttons[0];
  const cancel = buttons.find((button) => button !== confirm);
  return {
    title,
    message,
    type: confirm?.style === 'destructive' ? 'warning' : 'info',
    confirmText: confirm?.text,
    onConfirm: confirm?.onPress,
    cancelText: cancel?.text,
    onCancel: cancel && (() => cancel.onPress?.()),
    // Only the wish for a rating has two buttons, and it comes while she taps on, logging her water.
    comesUnasked: cancel !== undefined,
  };
}

export function CustomPopupProvider({ children }: { children: ReactNode }) {
  const [{ request, visible }, setState] = useState<PopupState>({ visible: false });
  const [popup] = useState(() => createOperations(setState));

  useEffect(() => registerGlobalHandler(popup.show), [popup]);
  useEffect(() => systemAlert.setPresenter((alert) => popup.show(toPopupRequest(alert))), [popup]);
  useEffect(() => (visible ? request?.onGone : undefined), [request, visible]);

  // The answer to one popup may have opened the next, which stays.
  const closeAnswered = () => setState((state) => (state.request === request ? { request, visible: false } : state));

  return (
    <PopupContext value={popup}>
      {children}
      {request && <CustomPopupModal {...request} visible={visible} onClose={closeAnswered} />}
    </PopupContext>
  );
}
