import { bringFile } from '@dovrane/engines/lessons/together/bringFile.ts';
import { isSame } from '@dovrane/engines/lessons/together/flow.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { concernsOnly } from '@dovrane/engines/lessons/together/proposals.ts';
import {
  LESSON,
  NO_LESSON,
  openLesson,
  seedLesson,
} from '@dovrane/engines/lessons/together/seedLesson.ts';
import { LESSON_FILE, LESSON_RECORD } from '#lib/bridge/wire/lessonFiles.ts';
import type { RoomFormat } from '../../area/roomFormat.ts';
import {
  filesOfArtifact,
  placeAlong,
  writeArtifactFiles,
  type Artifact,
} from '../../artifacts/artifacts.ts';
import { keepContent, readContent } from '../../common/contents.ts';
import type { Migrations } from '../../common/database.ts';
import type { Service } from '../../common/service.ts';
import { keptJson } from '../beginLesson.ts';
import { lessonIn, type StoredLesson } from '../storedLesson.ts';

export const lessonRoomMigrations: Migrations = {
  area: 'lessons',
  steps: [
    // The version in which the lesson and its record say the same.
    `CREATE TABLE lesson_rooms (
      artifact_id TEXT PRIMARY KEY REFERENCES artifacts ON DELETE CASCADE,
      version INTEGER NOT NULL
    ) STRICT;`,
  ],
};

/** Lessons that several people and agents write at once. What they write is stored by the service. */
export const lessonRoom: RoomFormat = {
  form: LESSON,
  suggestions: {
    form: LESSON,
    seed() {
      const document = seedLesson(NO_LESSON);
      const copy = document.copy();
      document.free();
      return copy;
    },
    isOwn(copy, piece, accountId) {
      const document = openLesson(copy);
      if (!document) return false;
      const suggestions = new FlowCrdt(document);
      const isOwn = concernsOnly(suggestions, piece, accountId);
      suggestions.free();
      return isOwn;
    },
  },
  seed(service, artifact) {
    const lesson = lessonOf(service, artifact);
    if (!lesson) throw new Error(`The lesson ${artifact.id} cannot be read`);
    const crdt = recordOf(service, artifact, knownVersion(service, artifact.id)) ?? seeded(lesson);
    bringIn(crdt, lesson);
    const copy = crdt.toDvo();
    crdt.free();
    keepRecord(service, artifact, copy);
    return copy;
  },
  keep(service, artifact, room) {
    const known = knownVersion(service, artifact.id);
    const isBehind = known !== artifact.headVersion;
    if (!room.isWritten && !isBehind) return;
    const document = openLesson(room.copy());
    if (!document) throw new Error('Its copy cannot be read');
    const crdt = new FlowCrdt(document);
    document.onPiece(room.add);
    try {
      const stored = lessonOf(service, artifact);
      if (isBehind && stored) joinStored(service, artifact, crdt, stored, known);
      if (stored && isSame(stored, crdt.accepted)) {
        keepRecord(service, artifact, crdt.toDvo());
        return;
      }
      const files = [
        keptJson(service, LESSON_FILE, crdt.accepted),
        keptRecord(service, crdt.toDvo()),
      ];
      const { version } = writeArtifactFiles(service, artifact.id, files, room.author);
      noteVersion(service, artifact.id, version);
    } finally {
      crdt.free();
    }
  },
};

/**
 * The lesson was written past its room, such as by an agent in its conversation. What has changed there since the record was
 * stored joins what people have written in the room.
 */
function joinStored(
  service: Service,
  artifact: Artifact,
  crdt: FlowCrdt,
  stored: StoredLesson,
  known: number,
): void {
  const base = recordOf(service, artifact, known);
  // Of an old version nothing may be left; then nobody has written in the room since.
  if (!base) return bringIn(crdt, stored);
  const before = base.document.version();
  bringIn(base, stored);
  for (const piece of base.document.piecesSince(before)) crdt.document.add(piece);
  base.free();
}

const bringIn = (crdt: FlowCrdt, lesson: StoredLesson): void =>
  crdt.document.edit(PAST_ROOM, () => bringFile(crdt, lesson));

/** Nobody's own steps. */
const PAST_ROOM = 'stored';

const seeded = (lesson: StoredLesson) => new FlowCrdt(seedLesson(lesson));

function recordOf(service: Service, { id }: Artifact, version: number): FlowCrdt | undefined {
  const file = filesOfArtifact(service, id, version || undefined).find(
    ({ path }) => path === LESSON_RECORD,
  );
  const record = file && readContent(service, file.sha256);
  const document = record && openLesson(record);
  return document && new FlowCrdt(document);
}

function lessonOf(service: Service, { id }: Artifact): StoredLesson | undefined {
  const file = filesOfArtifact(service, id).find(({ path }) => path === LESSON_FILE);
  return file && lessonIn(readContent(service, file.sha256));
}

const keptRecord = (service: Service, record: Uint8Array) => ({
  path: LESSON_RECORD,
  sha256: keepContent(service, record),
  size: record.length,
});

/** People see no version by it: the lesson is as it was. */
function keepRecord(service: Service, artifact: Artifact, record: Uint8Array): void {
  placeAlong(service, artifact, keptRecord(service, record));
  noteVersion(service, artifact.id, artifact.headVersion);
}

function knownVersion({ database: { sql } }: Service, artifactId: string): number {
  const row = sql.get`SELECT version FROM lesson_rooms WHERE artifact_id = ${artifactId}`;
  return Number(row?.['version'] ?? 0);
}

function noteVersion({ database: { sql } }: Service, artifactId: string, version: number): void {
  sql.run`INSERT OR REPLACE INTO lesson_rooms (artifact_id, version) VALUES (${artifactId}, ${version})`;
}
