import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import { coverOfPicture, type ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { listRoutes, makingRoutes } from '#lib/library/channels.ts';
import {
  changeArtifact,
  filesOfArtifact,
  findArtifactFile,
  makeArtifact,
  raiseRoomEpoch,
  writeArtifactFiles,
  type Artifact,
  type FileChange,
} from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { fileNameOf, nameOfFile } from '../../artifacts/fileNames.ts';
import { kindOf, kindOfFile, withoutRecords } from '../../artifacts/kinds.ts';
import { mainFileOf } from '../../artifacts/mainFile.ts';
import { keepContent } from '../../common/contents.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound, refuse } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { threads } from '../../threads/threads.ts';
import { addUnsentFile } from '../../threads/unsentFiles.ts';
import { markReceived, ticketFor } from '../../uploads/uploads.ts';
import { importedFile } from './importedFile.ts';
import { placeFor } from './place.ts';

const id = v.nullable(v.string());
const title = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300));
const file = { sha256: sha256Schema, fileName: v.pipe(v.string(), v.minLength(1)) };

/** How things come into the library. */
export const makingChannels = answerChannels(makingRoutes, {
  'artifact:create': endpoint({
    body: v.object({
      kind: v.string(),
      format: v.optional(v.string()),
      template: v.optional(v.string()),
      title: v.optional(title, 'Document'),
      language: v.optional(v.string()),
      folderId: v.optional(id),
      projectId: v.optional(id),
    }),
    async handle({ service, account, body }) {
      const { kind, format, template, title, language, ...wish } = body;
      const isDocument = kind === 'document';
      const ending = isDocument ? (format ?? 'docx') : kind;
      const [begin] = service.handedIn.flatMap(({ begins }) => begins?.[ending] ?? []);
      if (!begin) return refuse(400, 'Nothing here writes that yet.', { reason: 'no_editor' });
      const place = placeFor(service, account.id, wish);
      if (!place.ok) return place;
      const begun = await begin(resolveLocale(language, account.locale), template);
      const name = `${fileNameOf(title)}.${ending}`;
      const named = begun instanceof Uint8Array ? new Map([[name, begun]]) : begun;
      const files = Array.from(named, ([path, bytes]) => {
        return { path, sha256: keepContent(service, bytes), size: bytes.length };
      });
      const { id } = make(service, account.id, { ...place, kind, title, files });
      return reply({ id }, { status: 201 });
    },
  }),
  'artifact:createFromAsset': endpoint({
    body: v.object({ ...file, kind: v.picklist(['image', 'video']), projectId: v.optional(id) }),
    handle({ service, account, body: { kind, projectId, ...sent } }) {
      const imported = importedFile(service, account.id, sent);
      if (!imported.ok) return imported;
      const place = placeFor(service, account.id, { projectId });
      if (!place.ok) return place;
      const { title, file } = imported;
      const { id } = make(service, account.id, { ...place, kind, title, files: [file] });
      return reply({ id }, { status: 201 });
    },
  }),
  'document:add': endpoint({
    body: v.object({ ...file, folderId: v.optional(id), projectId: v.optional(id) }),
    handle({ service, account, body: { folderId, projectId, ...sent } }) {
      const imported = importedFile(service, account.id, sent);
      if (!imported.ok) return imported;
      const place = placeFor(service, account.id, { folderId, projectId });
      if (!place.ok) return place;
      const { title, file } = imported;
      const made = { ...place, kind: kindOfFile(service, file.path), title, files: [file] };
      const { id, headVersion: version } = make(service, account.id, made);
      return reply({ id, version }, { status: 201 });
    },
  }),
  'document:addVersion': endpoint({
    body: v.object(file),
    handle({ service, account, params: { artifactId }, body }) {
      const found = reachable(service, account.id, artifactId);
      if (!found) return notFound('artefact');
      if (!found.access.canWrite) return refuse(403, 'You may read this, and not change it.');
      const { artifact } = found;
      if (artifact.kind !== 'document') return refuse(400, 'This is no document.');
      const imported = importedFile(service, account.id, body);
      if (!imported.ok) return imported;
      const before = mainFileOf(artifact, filesOfArtifact(service, artifact.id))?.path;
      // The old file stays under its name only when the new one is of the same kind.
      const path = nameOfFile(artifact, imported.file);
      const isSameKind = before !== undefined && nameOfFile(artifact, { path: before }) === path;
      const file = { ...imported.file, path: isSameKind ? before : path };
      const gone: FileChange[] =
        before === undefined || isSameKind ? [] : [{ path: before, sha256: null }];
      const version = service.database.transaction(() => {
        const metadata = { ...artifact.metadata, primaryFile: file.path };
        if (!isSameKind) changeArtifact(service, { ...artifact, metadata });
        const author = { kind: 'person', id: account.id } as const;
        const written = writeArtifactFiles(service, artifact.id, [...gone, file], author);
        // What is written together begins anew with what was brought in.
        if (written.changed) raiseRoomEpoch(service, artifact.id);
        return written.version;
      });
      return reply({ version });
    },
  }),
  'artifact:duplicateToScope': endpoint({
    body: v.object({ targetProjectId: id }),
    handle({ service, account, params: { artifactId }, body: { targetProjectId: projectId } }) {
      const artifact = reachable(service, account.id, artifactId)?.artifact;
      if (!artifact) return notFound('artefact');
      const place = placeFor(service, account.id, { projectId });
      if (!place.ok) return place;
      const { kind, title, metadata } = artifact;
      // Whoever may only read it owns the copy.
      const files = withoutRecords(service, artifact, filesOfArtifact(service, artifact.id));
      const { id } = make(service, account.id, { ...place, kind, title, metadata, files });
      return reply({ id }, { status: 201 });
    },
  }),
  'thread:attachDocument': endpoint({
    body: v.object({ artifactId: v.string() }),
    handle({ service, account: { id: accountId }, params: { threadId }, body: { artifactId } }) {
      if (!threads.find(service, accountId, threadId)) return notFound('thread');
      const artifact = reachable(service, accountId, artifactId)?.artifact;
      const file = artifact && mainFileOf(artifact, filesOfArtifact(service, artifact.id));
      if (!file) return notFound('document');
      const { sha256, size } = file;
      const name = nameOfFile(artifact, file);
      const relPath = uploadPlace(sha256, name);
      // From here on it is as if the person had sent the file themselves.
      ticketFor(service, accountId, { sha256, size });
      markReceived(service, accountId, sha256);
      addUnsentFile(service, { accountId, threadId }, { path: relPath, sha256, size });
      return reply({ attachment: { name, mimeType: sentTypeOf(name), size, sha256, relPath } });
    },
  }),
});

/** What artefacts such as decks show of themselves: the picture that their editor stores, else what is drawn. */
export const coverChannels = answerChannels(
  { 'artifact:covers': listRoutes['artifact:covers'] },
  {
    'artifact:covers': endpoint({
      query: v.object({ ids: v.string() }),
      handle: ({ service, account, query: { ids } }) =>
        reply(
          ids.split(',').map((artifactId) => {
            const artifact = reachable(service, account.id, artifactId)?.artifact;
            return { artifactId, cover: artifact ? coverOf(service, artifact) : null };
          }),
        ),
    }),
  },
);

function coverOf(service: Service, artifact: Artifact): ArtifactCover | null {
  const { cover = [], drawnFrom = [], coverIn } = kindOf(service, artifact) ?? {};
  const [file] = [cover, drawnFrom]
    .flat()
    .flatMap((path) => findArtifactFile(service, artifact.id, path) ?? []);
  if (!file) return null;
  const own = coverIn?.(service, file);
  return own === undefined ? coverOfPicture({ path: file.path, digest: file.sha256 }) : own;
}

type Made = Pick<Artifact, 'kind' | 'title' | 'folderId' | 'projectId'> & {
  metadata?: Artifact['metadata'];
  files: readonly { path: string; sha256: string; size: number }[];
};

function make(service: Service, ownerId: string, { files, metadata, ...made }: Made): Artifact {
  return service.database.transaction(() => {
    service.events.note(ownerId, 'library.changed');
    return makeArtifact(service, {
      ...made,
      ownerId,
      files,
      metadata: metadata ?? { primaryFile: files[0]?.path },
      author: { kind: 'person', id: ownerId },
    });
  });
}
