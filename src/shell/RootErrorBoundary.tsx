import { Component, type ErrorInfo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

type Caught = { hasError: boolean; error?: unknown; componentStack?: string | null };

/** Built from the platform's bare controls: the theme or the app's own text may be what failed. */
export class RootErrorBoundary extends Component<{ children: ReactNode }, Caught> {
  override state: Caught = { hasError: false };

  static getDerivedStateFromError(error: unknown): Caught {
    return { hasError: true, error };
  }

  override componentDidCatch(error: Error | undefined, { componentStack }: ErrorInfo) {
    console.error('[RootErrorBoundary]', error?.message, error?.stack);
    console.error('[ComponentStack]', componentStack);
    this.setState({ componentStack });
  }

  override render() {
    const { hasError, error, componentStack } = this.state;
    if (!hasError) return this.props.children;
    const { message, stack }: Partial<Error> = error instanceof Error ? error : {};
    return (
      <ScrollView style={styles.page} contentContainerStyle={styles.report}>
        <Text role="heading" style={styles.title}>
          App Exception Intercepted
        </Text>
        <Text selectable style={styles.message}>
          {message || String(error)}
        </Text>
        <Text selectable style={styles.stack}>
          {stack}
        </Text>
        <Text selectable style={styles.componentStack}>
          {componentStack}
        </Text>
      </ScrollView>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#FFF0F2' },
  report: { flexGrow: 1, justifyContent: 'center', gap: 12, padding: 24 },
  title: { fontSize: 20, fontWeight: '700', color: '#D92D20' },
  message: { fontSize: 14, fontWeight: '600', color: '#B42318' },
  stack: { fontSize: 11, color: '#475467' },
  componentStack: { fontSize: 10, color: '#667085' },
});
