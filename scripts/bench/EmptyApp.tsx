/*
 * Draws one line of text inside a safe-area provider, and its `warmUp` does nothing, so it costs
 * little beyond the libraries themselves.
 */
import { Text, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

export function warmUp() {}

export function App() {
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <View testID="empty-app" className="flex-1 items-center justify-center">
        <Text>Hello</Text>
      </View>
    </SafeAreaProvider>
  );
}
