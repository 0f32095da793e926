import { accounts } from './accounts/routes';
import { content } from './content/routes';
import type { Subject } from './core/subject';
import { leaderboard } from './leaderboard/routes';
import { mail } from './mail/routes';
import { notifications } from './notifications/routes';
import { partners } from './partners/routes';
import { pet } from './pet/routes';
import { rewards } from './rewards/routes';
import { support } from './support/routes';
import { vault } from './vault/routes';

/** Everything the server does. A subject stands below those whose tables it refers to. */
// biome-ignore format: a line for each, so that two new subjects merge without a conflict
export const SUBJECTS: Subject[] = [
  accounts,
  mail,
  vault,
  notifications,
  content,
  support,
  rewards,
  pet,
  leaderboard,
  partners,
];
