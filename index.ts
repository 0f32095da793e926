import './global.css';
import '@/ui/look/classNames';
import { registerRootComponent } from 'expo';
import { LogBox, Platform } from 'react-native';
import { App } from '@/shell/App';
import { installCrashTrace } from '@/shell/crashTrace';
import { warmUp } from '@/shell/warmUp';

// A browser reports uncaught errors itself; there the hook only hears the bundler look for code not yet fetched.
if (Platform.OS !== 'web') installCrashTrace();
LogBox.ignoreAllLogs();
registerRootComponent(App);
warmUp();
