import type { ProgramBadge } from '@dovrane/engines/goals/records.ts';
import { isSame, type HeldPlan, type HeldTrack } from '@dovrane/engines/goals/versions/plans.ts';
import type { Service } from '../../common/service.ts';
import type { PlanOwner } from './heldPlan.ts';

/** What another plan does to the reminders that somebody has chosen. Tracks that are new to them remind of nothing yet. */
export function cadenceEventsOf(
  { database: { sql } }: Service,
  { goalId }: PlanOwner,
  before: HeldPlan,
  after: HeldPlan,
): ProgramBadge['cadenceEvents'] {
  const reminding = sql.all`SELECT id FROM goal_tracks WHERE goal_id = ${goalId} AND reminds = 1`;
  const changes = new Set(
    reminding.map(({ id }) => {
      const [was, is] = [before, after].map(({ tracks }) =>
        timesOf(tracks.find((track) => track.id === id)),
      );
      if (isSame(was, is)) return undefined;
      return was === undefined ? 'added' : is === undefined ? 'removed' : 'changed';
    }),
  );
  return (['added', 'changed', 'removed'] as const).filter((change) => changes.has(change));
}

/** When a track reminds: by its rhythm, a training by the sessions of its weeks. */
const timesOf = (track: HeldTrack | undefined): unknown =>
  track?.method === 'train' ? track.settings['weeks'] : track?.settings['rhythm'];
