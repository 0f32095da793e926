/*
 * Walks the partner mode's screens, unlinked, linked and with long records.
 */
import { walkRoutes } from './walk';

walkRoutes('partner', {
  'no link': 'lonePartner',
  'following her': 'partner',
  'ten years of records of his own': 'tenYears',
});
