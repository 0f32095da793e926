import { z } from 'zod';
import { PET_LIST } from '@/pet/petCatalog';
import { signedIn } from '../accounts/signedIn';
import { onOneLine, parse, withoutHalfCharacters } from '../core/input';
import { requestLimit } from '../core/limits';
import { publicName } from '../core/plainName';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { migrations } from './migrations';
import { createLeaderboardService } from './service';

const NAME_LENGTH = 40;

const figure = z.int32().nonnegative();

/** `check_in_dates` is left out: the ranking has no need to know on which days she opened the app. */
const Report = z.object({
  current_streak: figure,
  longest_streak: figure,
  last_check_in_date: z.iso
    .date()
    .refine((date) => date >= '2000', 'The last check in date is not valid.')
    .nullable(),
  overall_game_score: figure,
  total_game_xp: figure,
  games_played: figure,
  pet_level: figure.min(1),
  pet_xp: figure,
  display_name: z.string().overwrite(withoutHalfCharacters).trim().overwrite(onOneLine).optional(),
  // Every other player's phone looks its picture up by this id.
  selected_pet: z
    .enum(PET_LIST.map(({ id }) => id))
    .nullable()
    .catch(null),
});

/** A long name is cut rather than refused, and never in the middle of an emoji. */
const shortened = (name: string) => Array.from(name).slice(0, NAME_LENGTH).join('');

export const leaderboard: Subject = {
  name: 'leaderboard',
  migrations,
  routes(api, context) {
    const service = createLeaderboardService(context);
    const preHandler = requestLimit(api, context, { max: 60, minutes: 1, per: (request) => signedIn(request).id });

    api.get('/leaderboard', { preHandler }, async (request) => ok(await service.board(signedIn(request).id)));

    api.post('/leaderboard/sync', { preHandler }, async (request) => {
      const { id, name } = signedIn(request);
      const report = parse(Report, request.body);
      return ok(
        await service.sync(id, { ...report, display_name: shortened(publicName(report.display_name || name)) }),
      );
    });
  },
};
