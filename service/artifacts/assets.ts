import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import { COVER_FILE, WHOLE_HEADER } from '#lib/bridge/wire/deckFiles.ts';
import {
  ENGINE_HEADER,
  ENGINE_OUTDATED,
  ENGINE_VERSIONS,
} from '#lib/bridge/wire/engineVersions.ts';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import { MEGABYTE, readBody } from '../common/body.ts';
import { keepContent } from '../common/contents.ts';
import { matchesEtag, refuseStale } from '../common/etag.ts';
import { notFound, problem, refuse, type Refusal } from '../common/refusal.ts';
import { drawnPicture } from '../common/scaledPicture.ts';
import { sendContent, sendPicture } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { uploadedSize } from '../uploads/uploads.ts';
import { accessTo, type Access } from './access.ts';
import {
  filesOfArtifact,
  findArtifact,
  findArtifactFile,
  isArtifactPath,
  pastOfFile,
  placeAlong,
  raiseRoomEpoch,
  writeArtifactFiles,
  type Artifact,
  type FileChange,
} from './artifacts.ts';
import { endingOf, nameOfFile } from './fileNames.ts';
import { kindOf, withoutRecords } from './kinds.ts';
import { mainFileOf } from './mainFile.ts';
import { sendExport } from './sendExport.ts';
import { authorOfVersion, keepVersion, type ArtifactAuthor } from './versions.ts';

const more = {
  roomEpoch: v.optional(v.number()),
  keepsBefore: v.optional(v.boolean(), false),
  isAside: v.optional(v.boolean(), false),
};
/** Films and other large files are uploaded before, and only named here. */
const writeSchema = v.union([
  v.object({ contentBase64: v.pipe(v.string(), v.base64()), ...more }),
  v.object({ sha256: sha256Schema, ...more }),
]);

/** Base64 takes a third more than the file that it holds. */
const LONGEST_WRITE = 64 * MEGABYTE;

/** The files of artefacts, each under its own address. */
export function serveAssets(app: Hono<Env>, service: Service): void {
  const address = '/v1/library-artifacts/:id/asset/:path{.+}';
  app.get(address, (c) => {
    const { id, path } = c.req.param();
    const found = reachable(service, c.get('account').id, id);
    const version = Number(c.req.query('version')) || undefined;
    if (found && c.req.header(WHOLE_HEADER)) {
      return sendExport(c, service, found.artifact, { format: endingOf(path).slice(1), version });
    }
    const stored = found && findArtifactFile(service, found.artifact.id, path, version);
    const [file] =
      stored && !found.access.canWrite
        ? withoutRecords(service, found.artifact, [stored])
        : [stored];
    if (!found || !file) return problem(c, notFound('file'));
    const { artifact } = found;
    const { drawnFrom, drawsCover } = kindOf(service, artifact) ?? {};
    const isDrawn = drawsCover !== undefined && drawnFrom?.includes(path) === true;
    const width = Number(c.req.query('width'));
    if (isDrawn && width > 0) {
      const files = filesOfArtifact(service, artifact.id, version);
      const draw = (step: number) => drawsCover(service, files, step);
      return sendDrawn(c, service, { sha256: file.sha256, width, draw });
    }
    const saved =
      c.req.query('download') === undefined ? [] : filesOfArtifact(service, artifact.id);
    const isMain = mainFileOf(artifact, saved)?.path === path;
    const name = isMain ? { name: nameOfFile(artifact, file) } : {};
    return sendContent(c, service, { ...file, ...name, isWhole: isDrawn });
  });
  app.put(address, async (c) => {
    const read = await readBody(c, writeSchema, LONGEST_WRITE);
    if ('refused' in read) return read.refused;
    const { roomEpoch, keepsBefore, isAside } = read.body;
    const { id, path } = c.req.param();
    const found = reachable(service, c.get('account').id, id);
    if (!found) return problem(c, notFound('artefact'));
    if (!isArtifactPath(path)) return problem(c, refuse(400, `No file can be called “${path}”.`));
    const refusal = refuseWrite(c, service, found, path, roomEpoch);
    // Who writes in a room has what the others stored, and writes it again.
    if (refusal?.status === 412 && roomEpoch === undefined) keepVersion(service, found.artifact.id);
    if (refusal) return problem(c, refusal);
    const content = contentOf(service, c.get('account').id, read.body);
    if (!content) return problem(c, notFound('upload'));
    if (keepsBefore) keepVersion(service, found.artifact.id);
    const author = { kind: 'person', id: c.get('account').id } as const;
    const file = { path, ...content };
    const write = () =>
      isAside
        ? writeAside(service, found.artifact.id, [file], author)
        : writeArtifactFiles(service, found.artifact.id, [file], author);
    const written = path === COVER_FILE ? placeAlong(service, found.artifact, file) : write();
    const etag = findArtifactFile(service, found.artifact.id, path)?.sha256;
    // What takes the place of something else is written in a room of its own.
    if (keepsBefore && written.changed) raiseRoomEpoch(service, found.artifact.id);
    c.header('ETag', `"${etag}"`);
    return c.json({ etag, ...written });
  });
}

async function sendDrawn(
  c: Context<Env>,
  service: Service,
  wanted: Parameters<typeof drawnPicture>[1],
): Promise<Response> {
  const picture = await drawnPicture(service, wanted);
  return picture
    ? sendPicture(c, picture)
    : problem(c, refuse(422, 'There is nothing to see in it.', { reason: 'no_picture' }));
}

/** Puts files among the versions for good; those that stand there stay the newest. */
export function writeAside(
  service: Service,
  id: string,
  changes: readonly FileChange[],
  author: ArtifactAuthor,
) {
  return service.database.transaction(() => {
    const { headVersion = 0 } = findArtifact(service, id) ?? {};
    const before = changes.map(
      ({ path }) => findArtifactFile(service, id, path) ?? { path, sha256: null },
    );
    const written = writeArtifactFiles(service, id, changes, author);
    if (!written.changed) return written;
    keepVersion(service, id);
    return writeArtifactFiles(service, id, before, authorOfVersion(service, id, headVersion));
  });
}

/** What is to be stored; undefined when the person has never sent a file of that digest. */
function contentOf(
  service: Service,
  accountId: string,
  body: v.InferOutput<typeof writeSchema>,
): { sha256: string; size: number } | undefined {
  if ('contentBase64' in body) {
    const bytes = Buffer.from(body.contentBase64, 'base64');
    return { sha256: keepContent(service, bytes), size: bytes.length };
  }
  const size = uploadedSize(service, accountId, body.sha256);
  return size === undefined ? undefined : { sha256: body.sha256, size };
}

function refuseWrite(
  c: Context<Env>,
  service: Service,
  { artifact, access }: Reachable,
  path: string,
  roomEpoch = artifact.roomEpoch,
): Refusal | undefined {
  if (!access.canWrite) return refuse(403, 'You may read this, and not change it.');
  const outdated = refuseOutdatedEngine(c);
  if (outdated) return outdated;
  if (roomEpoch < artifact.roomEpoch) {
    return refuse(412, 'It has begun anew meanwhile.', { reason: 'room_moved' });
  }
  const conditions = {
    ifMatch: c.req.header('If-Match'),
    ifNoneMatch: c.req.header('If-None-Match'),
  };
  const etag = findArtifactFile(service, artifact.id, path)?.sha256;
  const stale = refuseStale(conditions, etag);
  if (!stale || etag === undefined) return stale;
  c.header('ETag', `"${etag}"`);
  // Whoever lost an answer learns here which of their saves the others have gone on from.
  const { ifMatch = '' } = conditions;
  const since = pastOfFile(service, artifact.id, path).find((one) => matchesEtag(ifMatch, one));
  return { ...stale, ...(since !== undefined && { since }) };
}

export interface Reachable {
  artifact: Artifact;
  access: Access;
}

/** An artefact that the person may see; addresses name it with or without "art_" before its id. */
export function reachable(service: Service, accountId: string, id: string): Reachable | undefined {
  const artifact = findArtifact(service, id.replace(/^art_/, ''));
  const access = artifact && accessTo(service, artifact, accountId);
  return artifact && access ? { artifact, access } : undefined;
}

/** For addresses below one artefact: hands that over to whoever may see it, and refuses all others. */
export const onArtifact =
  (service: Service) =>
  (act: (c: Context<Env>, found: Reachable) => Response | Promise<Response>) =>
  (c: Context<Env>) => {
    const found = reachable(service, c.get('account').id, c.req.param('id') ?? '');
    return found ? act(c, found) : problem(c, notFound('artefact'));
  };

/** An older client would not understand what others write by now, and store it in its own way. */
export function refuseOutdatedEngine(c: Context<Env>): Refusal | undefined {
  const [, engine = '', version = ''] =
    /^(\w+)\/(\d+)$/.exec(c.req.header(ENGINE_HEADER) ?? '') ?? [];
  const known = new Map<string, number>(Object.entries(ENGINE_VERSIONS)).get(engine);
  if (known === undefined || Number(version) >= known) return undefined;
  return refuse(400, 'This page is older than the service.', { reason: ENGINE_OUTDATED });
}
