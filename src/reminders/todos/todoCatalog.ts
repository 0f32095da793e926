import type { Bilingual } from '@/base/text';
import type { Tone } from '@/ui/look/tones';
import type { TodoCategory, TodoItem } from '../todoService';

export const TODO_CATEGORIES: readonly (Bilingual & { id: TodoCategory; tone: Tone })[] = [
  { id: 'wellness', tone: 'success', en: 'Wellness', hi: 'वेलनेस' },
  { id: 'health', tone: 'info', en: 'Health', hi: 'स्वास्थ्य' },
  { id: 'personal', tone: 'purple', en: 'Personal', hi: 'निजी' },
];

export type TodoFilter = Bilingual & { shows: (todo: Pick<TodoItem, 'completed'>) => boolean };

export const ALL_TODOS: TodoFilter = { en: 'All', hi: 'सभी', shows: () => true };

export const TODO_FILTERS: readonly TodoFilter[] = [
  ALL_TODOS,
  { en: 'Pending', hi: 'बाकी', shows: (todo) => !todo.completed },
  { en: 'Done', hi: 'पूर्ण', shows: (todo) => todo.completed },
];

export const TODO_QUICK_SUGGESTIONS: readonly (Bilingual & { category: TodoCategory })[] = [
  { en: 'Drink 2L water today', hi: 'आज 2 लीटर पानी पिएं', category: 'wellness' },
  { en: 'Take iron / vitamin supplement', hi: 'आयरन / विटामिन सप्लीमेंट लें', category: 'health' },
  { en: '15-min gentle walk or yoga', hi: '15 मिनट टहलना या योग', category: 'wellness' },
  { en: 'Log evening mood & symptoms', hi: 'शाम का मूड व लक्षण दर्ज करें', category: 'personal' },
];
