/*
 * Walks the mother mode's screens during a pregnancy, without and with records.
 */
import { walkRoutes } from './walk';

const EXPECTING = { isPregnancyMode: true, pregnancyDueDate: '2026-10-27' };

walkRoutes('mother', { 'no records': 'empty', 'ten years of records': 'tenYears' }, EXPECTING);
