import { z } from 'zod';
import { PET_LIST } from '@/pet/petCatalog';
import { signedIn } from '../accounts/signedIn';
import { parse } from '../core/input';
import { requestLimit } from '../core/limits';
import { ok } from '../core/replies';
import type { Subject } from '../core/subject';
import { createTurns } from '../core/turns';
import { migrations } from './migrations';
import { createPetService, MAX_ACTIVITY_COUNTS, MAX_PET_BYTES } from './service';

const petId = z.enum(PET_LIST.map(({ id }) => id));

const Selection = z.object({ pet_id: petId });

/** The other fields are sifted as on the phone: one of the wrong type counts as missing. */
const Push = z.looseObject({ selectedPet: petId });

/** Most values are claim keys, of some twenty bytes each. */
const PUSH_ROOM = { keys: MAX_ACTIVITY_COUNTS + 1000, values: 250_000 };

export const pet: Subject = {
  name: 'pet',
  migrations,
  routes(api, context) {
    const service = createPetService(context);
    // The largest takes a second of work.
    const inTurn = createTurns({ atOnce: 1, waiting: 50, hasPauses: true });
    const onRequest = requestLimit(api, context, { max: 120, minutes: 1, per: (request) => signedIn(request).id });

    api.get('/pet', { onRequest }, async (request) =>
      ok({ pet: await inTurn(() => service.find(signedIn(request).id)) }),
    );

    api.post('/pet/select', { onRequest }, async (request) =>
      ok({ pet: await inTurn(() => service.select(signedIn(request).id, parse(Selection, request.body).pet_id)) }),
    );

    api.post('/pet/sync', { onRequest, bodyLimit: MAX_PET_BYTES, config: { jsonRoom: PUSH_ROOM } }, async (request) =>
      ok({ pet: await inTurn(() => service.sync(signedIn(request).id, parse(Push, request.body))) }),
    );
  },
};
