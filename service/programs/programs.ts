import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { Program } from '#lib/programs/records.ts';
import { refuseStale, type WriteConditions } from '../common/etag.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { tellGoal } from '../goals/tellGoal.ts';
import { dropUnusedCopies, handOutDecks } from './handedDecks.ts';
import {
  readEnrolments,
  readPrograms,
  readSessions,
  readShares,
  readVersions,
  type StoredProgram,
} from './stored.ts';

/** The number of changes since it was made: what a save replaces. */
export const etagOf = ({ changes, createdAt }: { changes: number; createdAt: number }) =>
  `${changes}-${createdAt.toString(36)}`;

export function wireProgram(service: Service, program: StoredProgram): Program | Refusal {
  const { id, title, summary, archived } = program;
  const versions = readVersions(service, { programId: id });
  const [newest] = versions;
  if (!newest) return notFound('version');
  const refOf = (version?: typeof newest) =>
    version ? { id: version.id, number: version.number } : null;
  return {
    id,
    title,
    summary,
    archived,
    spec: newest.spec,
    draft: refOf(newest.publishedAt === null ? newest : undefined),
    published: refOf(versions.find(({ publishedAt }) => publishedAt !== null)),
    etag: etagOf(program),
  };
}

/** With a first draft that holds `spec`, or nothing yet. */
export function makeProgram(
  service: Service,
  accountId: string,
  { title, summary = null, spec }: { title: string; summary?: string | null; spec?: ProgramSpec },
): StoredProgram {
  const { database, clock } = service;
  const id = randomUUID();
  const createdAt = clock.next();
  const empty: ProgramSpec = {
    goal: { title, category: 'other' },
    tracks: [],
    decks: [],
    resources: [],
  };
  database.transaction(() => {
    database.sql.run`INSERT INTO programs (id, account_id, title, summary, created_at)
      VALUES (${id}, ${accountId}, ${title}, ${summary}, ${createdAt})`;
    storeDraft(service, id, 1, spec ?? empty);
    tell(service, accountId);
  });
  return { id, accountId, title, summary, archived: false, createdAt, changes: 0 };
}

function storeDraft(service: Service, programId: string, number: number, spec: ProgramSpec): void {
  service.database.sql.run`INSERT INTO program_versions (id, program_id, number, spec)
    VALUES (${randomUUID()}, ${programId}, ${number}, ${JSON.stringify(spec)})`;
}

/** A write on what its writer has seen last; answers the programme as it is then. */
function write(
  service: Service,
  program: StoredProgram,
  conditions: WriteConditions,
  act: () => Refusal | undefined,
): Program | Refusal {
  return service.database.transaction(() => {
    const refusal = refuseStale(conditions, etagOf(program)) ?? act();
    if (refusal) return refusal;
    service.database.sql.run`UPDATE programs SET changes = changes + 1 WHERE id = ${program.id}`;
    tell(service, program.accountId);
    const [changed] = readPrograms(service, { id: program.id });
    return changed ? wireProgram(service, changed) : notFound('program');
  });
}

export interface ProgramChange {
  title?: string | undefined;
  summary?: string | null | undefined;
  archived?: boolean | undefined;
}

export const changeProgram = (
  service: Service,
  program: StoredProgram,
  conditions: WriteConditions,
  { title = program.title, summary = program.summary, archived = program.archived }: ProgramChange,
): Program | Refusal =>
  write(service, program, conditions, () => {
    service.database.sql.run`UPDATE programs SET title = ${title}, summary = ${summary || null},
      archived = ${Number(archived)} WHERE id = ${program.id}`;
    return undefined;
  });

export const saveDraft = (
  service: Service,
  program: StoredProgram,
  conditions: WriteConditions,
  spec: ProgramSpec,
): Program | Refusal =>
  write(service, program, conditions, () => {
    const wrong = refuseKeys(spec);
    if (wrong) return wrong;
    const [newest] = readVersions(service, { programId: program.id });
    if (newest?.publishedAt === null)
      service.database.sql.run`UPDATE program_versions SET spec = ${JSON.stringify(spec)}
        WHERE id = ${newest.id}`;
    else if (!isDeepStrictEqual(newest?.spec, spec))
      storeDraft(service, program.id, (newest?.number ?? 0) + 1, spec);
    return undefined;
  });

/** By its keys a participant's plan finds its way into later versions. */
function refuseKeys({ tracks, decks, resources }: ProgramSpec): Refusal | undefined {
  const isTwice = (all: readonly { key: string }[]) =>
    new Set(all.map(({ key }) => key)).size < all.length;
  const items = tracks.map((track) => ('items' in track ? track.items : []));
  if ([tracks, decks, resources, ...items].some(isTwice)) return refuse(422, 'A key stands twice.');
  const known = new Set(decks.map(({ key }) => key));
  const asked = items.flat().flatMap((item) => ('deckKey' in item ? item.deckKey : []));
  return asked.every((key) => known.has(key))
    ? undefined
    : refuse(422, 'A track is learnt with a deck that the programme does not have.');
}

/** The draft becomes a version that nobody changes any more, and neither do its cards. */
export const publish = (
  service: Service,
  program: StoredProgram,
  conditions: WriteConditions,
): Program | Refusal =>
  write(service, program, conditions, () => {
    const [draft, before] = readVersions(service, { programId: program.id });
    if (draft?.publishedAt !== null)
      return refuse(409, 'There is no draft.', { reason: 'no_draft' });
    const refusal = handOutDecks(service, program.accountId, draft, before);
    if (refusal) return refusal;
    service.database.sql.run`UPDATE program_versions SET published_at = ${service.clock.now()}
      WHERE id = ${draft.id}`;
    return undefined;
  });

/** Its sessions end with it. Participants keep their goals as their own. */
export function removeProgram(service: Service, { id, accountId }: StoredProgram): object {
  service.database.transaction(() => {
    const sessions = readSessions(service, { programId: id });
    const enrolments = sessions.flatMap((session) =>
      readEnrolments(service, { sessionId: session.id }),
    );
    const shares = enrolments.flatMap((one) => readShares(service, { enrolmentId: one.id }));
    service.database.sql.run`DELETE FROM programs WHERE id = ${id}`;
    dropUnusedCopies(service, accountId);
    for (const { followerId, id: shareId } of shares)
      service.events.note(followerId, 'program.follow', { shareId });
    for (const { accountId: participant, goalId } of enrolments) {
      service.events.note(participant, 'program.enrolment');
      if (goalId !== null) tellGoal(service, participant, goalId);
    }
    for (const { id: sessionId } of sessions)
      service.events.note(accountId, 'program.session', { sessionId });
    tell(service, accountId);
  });
  return {};
}

const tell = ({ events }: Service, accountId: string) => events.note(accountId, 'program.changed');
