import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { WireProjectEvent } from '#lib/projects/channels.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import { searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';

/** The dates of projects. Agents note them, as people name them in conversations. */
export const projectEventMigrations: Migrations = {
  area: 'projectEvents',
  steps: [
    `CREATE TABLE project_events (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      project_id TEXT NOT NULL,
      thread_id TEXT NOT NULL,
      title TEXT NOT NULL,
      title_key TEXT NOT NULL,
      starts_at INTEGER NOT NULL,
      all_day INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      UNIQUE (project_id, title_key)
    ) STRICT;
    CREATE INDEX events_by_start ON project_events (project_id, starts_at);`,
  ],
};

interface NewEvent {
  projectId: string;
  /** The conversation in which it was named. */
  threadId: string;
  title: string;
  /** Epoch milliseconds. */
  startsAt: number;
  allDay: boolean;
}

/** An event that the project has already moves to its new date. */
export function noteEvent(service: Service, accountId: string, event: NewEvent): void {
  const { database, clock, events } = service;
  const { projectId, threadId, title, startsAt, allDay } = event;
  const at = clock.now();
  database.transaction(() => {
    database.sql.run`INSERT INTO project_events VALUES (${randomUUID()}, ${accountId}, ${projectId},
        ${threadId}, ${title}, ${searchText(title)}, ${startsAt}, ${Number(allDay)}, ${at}, ${at})
      ON CONFLICT (project_id, title_key) DO UPDATE SET title = excluded.title,
        starts_at = excluded.starts_at, all_day = excluded.all_day, updated_at = excluded.updated_at`;
    events.note(accountId, 'project.changed', { projectId });
  });
}

/** When the event of that name takes place, in epoch milliseconds. */
export function startOfEvent(
  { database: { sql } }: Service,
  projectId: string,
  title: string,
): number | undefined {
  const row = sql.get`SELECT starts_at AS startsAt FROM project_events
    WHERE project_id = ${projectId} AND title_key = ${searchText(title)}`;
  return row && Number(row['startsAt']);
}

const eventRows = v.array(
  v.object({
    eventId: v.string(),
    threadId: v.string(),
    title: v.string(),
    startsAt: v.number(),
    allDay: v.number(),
    createdAt: v.number(),
    updatedAt: v.number(),
  }),
);

/** In the order of their dates. */
export function listEvents(
  { database: { sql } }: Service,
  accountId: string,
  { projectId, from, limit }: { projectId: string; from: number; limit: number },
): WireProjectEvent[] {
  const rows = sql.all`SELECT id AS eventId, thread_id AS threadId, title, starts_at AS startsAt,
      all_day AS allDay, created_at AS createdAt, updated_at AS updatedAt
    FROM project_events
    WHERE account_id = ${accountId} AND project_id = ${projectId} AND starts_at >= ${from}
    ORDER BY starts_at, id LIMIT ${limit}`;
  return v.parse(eventRows, rows).map(({ threadId, ...row }) => ({
    ...row,
    projectId,
    description: null,
    startsAt: iso(row.startsAt),
    endsAt: null,
    allDay: row.allDay === 1,
    kind: 'event',
    status: 'planned',
    linkedArtifactIds: [],
    linkedThreadIds: [threadId],
    createdByUserId: accountId,
    assigneeUserIds: [],
    createdAt: iso(row.createdAt),
    updatedAt: iso(row.updatedAt),
  }));
}

export function removeEvents({ database: { sql } }: Service, projectId: string): void {
  sql.run`DELETE FROM project_events WHERE project_id = ${projectId}`;
}
