import * as v from 'valibot';
import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';
import { ideaRoutes, type Idea } from '#lib/ideas/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import type { Service } from '../common/service.ts';
import { tasksOf, type Task } from '../tasks/tasks.ts';

/** What was put off stays away for so long. */
const PUT_OFF_MS = 30 * 24 * 60 * 60 * 1000;

const limit = v.pipe(v.string(), v.transform(Number), v.integer(), v.minValue(1));

/** Small next steps, which the areas suggest. */
export const ideasArea: Area = {
  migrations: [
    {
      area: 'ideas',
      steps: [
        `CREATE TABLE ideas_put_off (
          account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
          key TEXT NOT NULL,
          until INTEGER NOT NULL,
          PRIMARY KEY (account_id, key)
        ) STRICT, WITHOUT ROWID;`,
      ],
    },
  ],
  channels: answerChannels(ideaRoutes, {
    'ideas:list': endpoint({
      query: v.object({ limit: v.optional(limit) }),
      handle: ({ service, account, query }) =>
        reply(ideasFor(service, account.id).slice(0, query.limit)),
    }),
    'ideas:dismiss': endpoint({
      body: v.object({ key: v.pipe(v.string(), v.minLength(1), v.maxLength(200)) }),
      handle({ service: { database, clock }, account, body: { key } }) {
        const now = clock.now();
        database.transaction(() => {
          database.sql.run`DELETE FROM ideas_put_off
            WHERE account_id = ${account.id} AND until <= ${now}`;
          database.sql.run`INSERT OR REPLACE INTO ideas_put_off
            VALUES (${account.id}, ${key}, ${now + PUT_OFF_MS})`;
        });
        return reply({});
      },
    }),
  }),
};

/** One of each kind at most: a list of the same is none of ideas. */
function ideasFor(service: Service, accountId: string): Idea[] {
  const rows = service.database.sql.all`SELECT key FROM ideas_put_off
    WHERE account_id = ${accountId} AND until > ${service.clock.now()}`;
  const putOff = new Set(rows.map(({ key }) => key));
  const tasks = tasksOf(service, accountId);
  const all = service.handedIn
    .flatMap(({ ideas }) => ideas?.(service, accountId) ?? [])
    .filter((idea) => !putOff.has(idea.key) && !tasks.some((task) => isPlannedBy(task, idea)));
  return [...Map.groupBy(all, ({ kind }) => kind).values()].flatMap(([first]) => first ?? []);
}

/** An agent does by the clock already what the idea proposes. */
function isPlannedBy({ kind, onceAt, example, objective, projectId }: Task, idea: Idea): boolean {
  switch (idea.kind) {
    case 'tonight':
      return example === 'cardsToday' && (kind !== 'once' || onceAt !== null);
    case 'cadence':
    case 'dormant':
      return objective.includes(idea.deckId);
    case 'projectDigest':
      return kind !== 'once' && projectId === idea.projectId;
    case 'mailWatch':
      return kind === 'watch' && objective.includes(cleanPresetText(idea.label, 120));
    default:
      return false;
  }
}
