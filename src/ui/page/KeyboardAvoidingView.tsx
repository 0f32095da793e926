import { type KeyboardAvoidingViewProps, KeyboardAvoidingView as PlatformKeyboardAvoidingView } from 'react-native';

/** Never moves for the keyboard: `ScrollView` makes the room, and both together would make it twice. */
export function KeyboardAvoidingView(props: KeyboardAvoidingViewProps) {
  return <PlatformKeyboardAvoidingView {...props} behavior={undefined} enabled={false} />;
}
