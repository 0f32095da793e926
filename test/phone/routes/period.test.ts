/*
 * Walks the period mode's screens, without records and with many.
 */
import { walkRoutes } from './walk';

walkRoutes('period', { 'no records': 'empty', 'ten years of records': 'tenYears' });
