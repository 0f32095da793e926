import { useEffect, useState } from 'react';
import { Dimensions, Keyboard, type KeyboardEvent, Platform } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export type KeyboardMetrics = { keyboardHeight: number; keyboardScreenY: number; isKeyboardVisible: boolean };

const hiddenKeyboard = (): KeyboardMetrics => ({
  keyboardHeight: 0,
  keyboardScreenY: Dimensions.get('window').height,
  isKeyboardVisible: false,
});

function shownKeyboard(event: KeyboardEvent | undefined): KeyboardMetrics {
  const keyboardHeight = Math.max(0, event?.endCoordinates?.height ?? 0);
  const top = event?.endCoordinates?.screenY ?? 0;
  return {
    keyboardHeight,
    keyboardScreenY: top > 0 ? top : Math.max(0, Dimensions.get('screen').height - keyboardHeight),
    isKeyboardVisible: keyboardHeight > 0,
  };
}

export function useKeyboardMetrics(): KeyboardMetrics {
  const [metrics, setMetrics] = useState(hiddenKeyboard);

  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', (event) => setMetrics(shownKeyboard(event)));
    const hidden = Keyboard.addListener('keyboardDidHide', () => setMetrics(hiddenKeyboard()));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);

  return metrics;
}

/** How far the keyboard reaches up from the window's bottom edge. Android leaves the navigation bar out of its height. */
export function useKeyboardReach(): number {
  const { keyboardHeight, isKeyboardVisible } = useKeyboardMetrics();
  const insets = useSafeAreaInsets();
  return isKeyboardVisible && Platform.OS === 'android' ? keyboardHeight + insets.bottom : keyboardHeight;
}
