import type { Hono } from 'hono';
import * as v from 'valibot';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { readBody } from '../common/body.ts';
import { iso } from '../common/clock.ts';
import { notFound, problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';
import { threads } from '../threads/threads.ts';
import {
  filesOfArtifact,
  findArtifact,
  raiseRoomEpoch,
  writeArtifactFiles,
  type Artifact,
} from './artifacts.ts';
import { onArtifact, type Reachable } from './assets.ts';
import { isGiven } from './grants.ts';
import { withoutRecords } from './kinds.ts';
import { renameArtifact } from './rename.ts';
import { isArtifactOf } from './threadArtifacts.ts';
import { listVersions, type ArtifactAuthor, type Version } from './versions.ts';

const titleSchema = v.object({
  title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
});
const versionNumber = v.pipe(v.number(), v.integer(), v.minValue(1));
const restoreSchema = v.object({ version: versionNumber, expectedHead: versionNumber });

/** What is known of one artefact beside its files. */
export function serveArtifacts(app: Hono<Env>, service: Service): void {
  const base = '/v1/library-artifacts/:id';
  const on = onArtifact(service);

  app.get(
    // That is no artefact, but asks for the pictures of several.
    '/v1/library-artifacts/:id{(?!covers$)[^/]+}',
    on((c, found) => {
      const accountId = c.get('account').id;
      const threadId = c.req.query('threadId');
      const record = recordOf(service, found, accountId);
      if (threadId === undefined) return c.json(record);
      const ofThread = isArtifactOf(service, { accountId, threadId }, found.artifact);
      return c.json({ ...record, ofThread });
    }),
  );

  app.patch(
    base,
    on(async (c, found) => {
      const read = await readBody(c, titleSchema);
      if ('refused' in read) return read.refused;
      if (!found.access.canWrite) return problem(c, refuse(403, 'You may not change this.'));
      const { title } = read.body;
      renameArtifact(service, found.artifact, title, c.get('account').id);
      return c.json(
        recordOf(
          service,
          { ...found, artifact: { ...found.artifact, title } },
          c.get('account').id,
        ),
      );
    }),
  );

  app.get(
    `${base}/manifest`,
    on((c, { artifact, access }) => {
      const { id, kind, title, headVersion, metadata } = artifact;
      const version = Number(c.req.query('version')) || undefined;
      const all = filesOfArtifact(service, id, version);
      const shown = access.canWrite ? all : withoutRecords(service, artifact, all);
      const files = shown.map(({ path, sha256, size }) => ({
        relPath: path,
        mimeType: mimeOfPath(path),
        sizeBytes: size,
        sha256,
      }));
      return c.json({ artifactId: id, kind, title, headVersion, metadata, files });
    }),
  );

  app.get(
    `${base}/versions`,
    on((c, { artifact }) =>
      c.json(
        listVersions(service, artifact.id).map((version) =>
          wireVersion(service, artifact, version),
        ),
      ),
    ),
  );

  app.post(
    `${base}/restore`,
    on(async (c, { artifact, access }) => {
      const read = await readBody(c, restoreSchema);
      if ('refused' in read) return read.refused;
      if (!access.canWrite) return problem(c, refuse(403, 'You may not change this.'));
      const { version, expectedHead } = read.body;
      const { id } = artifact;
      let { headVersion } = artifact;
      if (expectedHead !== headVersion) {
        const more = { reason: 'head_moved', headVersion };
        return problem(c, refuse(412, 'Somebody has changed it meanwhile.', more));
      }
      for (const { storeWriting } of service.handedIn) storeWriting?.(service, id);
      headVersion = findArtifact(service, id)?.headVersion ?? headVersion;
      const wanted = filesOfArtifact(service, id, version);
      if (version > headVersion || wanted.length === 0) return problem(c, notFound('version'));
      const paths = new Set(wanted.map(({ path }) => path));
      const gone = filesOfArtifact(service, id).filter(({ path }) => !paths.has(path));
      const author: ArtifactAuthor = { kind: 'person', id: c.get('account').id };
      const changes = [...wanted, ...gone.map(({ path }) => ({ path, sha256: null }))];
      const written = service.database.transaction(() => {
        const result = writeArtifactFiles(service, id, changes, author);
        // What is written together must not bring the newer words back.
        if (result.changed) raiseRoomEpoch(service, id);
        return result;
      });
      return c.json({ ...written, fromVersion: headVersion, restoredVersion: version });
    }),
  );
}

/** Where somebody keeps a thing, and who works on it, is nothing that others need to know. */
const ONLY_FOR_OWNERS = {
  projectId: null,
  folderId: null,
  pinned: false,
  originThreadId: null,
  writingThreadId: null,
};

/** As pages read it. */
export function recordOf(service: Service, { artifact, access }: Reachable, accountId: string) {
  const { ownerId, originThreadId, createdAt, updatedAt } = artifact;
  const { writingRunId: _, deletedAt: __, ...members } = artifact;
  const isOwn = ownerId === null || ownerId === accountId;
  const files = filesOfArtifact(service, artifact.id);
  const thread = originThreadId ? threads.find(service, accountId, originThreadId) : undefined;
  return {
    ...members,
    ...(!isOwn && ONLY_FOR_OWNERS),
    ownerId: ownerId ?? '',
    permission: access.permission,
    shared: !isOwn || isGiven(service, artifact),
    originThread: thread ? { id: thread.id, title: thread.data.title } : null,
    sizeBytes: files.reduce((sum, { size }) => sum + size, 0),
    fileCount: files.length,
    createdAt: iso(createdAt),
    updatedAt: iso(updatedAt),
  };
}

function wireVersion(service: Service, artifact: Artifact, version: Version) {
  const { version: number, at, author, name, beforeRun, unfinished, size, fileCount } = version;
  const isKept = name !== null || version.refusedSave || author?.kind === 'agent';
  const byPerson = author?.kind === 'person';
  const isBeingWritten = artifact.writing === 'building' && number === artifact.headVersion;
  return {
    version: number,
    createdAt: iso(at),
    by: wireAuthor(service, author),
    name,
    kept: isKept,
    sizeBytes: size,
    fileCount,
    writing: isBeingWritten ? 'inProgress' : unfinished ? 'unfinished' : null,
    pinReason: beforeRun ? 'before_agent_run' : name ? 'named' : byPerson ? 'outside_a_run' : null,
  };
}

/** With the name of a person as it is today; null for one whose account is gone. */
export function wireAuthor(service: Service, author: ArtifactAuthor | null) {
  if (author?.kind !== 'person') return author;
  const person = nameOf(service, author.id);
  return person && { kind: 'person' as const, ...person };
}
