import './global.css';
import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { App } from '@/shell/App';
import { installCrashTrace } from '@/shell/crashTrace';

installCrashTrace();
LogBox.ignoreAllLogs();
registerRootComponent(App);
