import { randomUUID } from 'node:crypto';
import type { LaidOutItem, LaidOutTrack } from '@dovrane/engines/goals/versions/layOut.ts';
import type { Service } from '../common/service.ts';
import { insertItem } from './items.ts';

interface TrackOfProgram extends Omit<LaidOutTrack, 'items'> {
  items: readonly (LaidOutItem & { deckId?: string })[];
  /** What its person chose. */
  reminds: boolean;
  /** The day from which it counts. */
  since: string;
}

/** As a programme has planned it, also where days of the plan are over; the keys say later which track and item is which. */
export function insertLaidOut(
  service: Service,
  goalId: string,
  { key, name, method, settings, target, items, reminds, since }: TrackOfProgram,
): string {
  const { database, clock } = service;
  const id = randomUUID();
  database.sql.run`INSERT INTO goal_tracks
      (id, goal_id, name, method, settings, target, since, created_at, program_key, reminds)
    VALUES (${id}, ${goalId}, ${name}, ${method}, ${JSON.stringify(settings)},
      ${target ? JSON.stringify(target) : null}, ${since}, ${clock.next()}, ${key}, ${Number(reminds)})`;
  for (const { key: programKey, ...item } of items)
    insertItem(service, id, { ...item, programKey });
  return id;
}
