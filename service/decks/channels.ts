import * as v from 'valibot';
import { deckRoutes } from '#lib/editors/decks/channels.ts';
import { DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import {
  findArtifactFile,
  makeArtifact,
  presentationOf,
  type Artifact,
} from '../artifacts/artifacts.ts';
import { reachable } from '../artifacts/assets.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { takeOver } from './deckFiles.ts';

export const deckChannels = answerChannels(deckRoutes, {
  'presentation:edit': endpoint({
    async handle({ service, account, params: { artifactId } }) {
      const artifact = reachable(service, account.id, artifactId)?.artifact;
      const path = artifact && presentationOf(artifact);
      const file = path && findArtifactFile(service, artifact.id, path);
      if (!file) return notFound('presentation');
      const made = () => madeFrom(service, account.id, artifact.id);
      const known = made();
      if (known) return reply({ id: known });
      const lies = { folder: service.folder, sha256: file.sha256 };
      const taken = await takeOver(undefined, lies);
      if (!taken.ok) return refuse(422, 'It cannot be read.', { reason: 'unreadable' });
      // Somebody may have pressed twice.
      return reply({ id: made() ?? makeDeck(service, account.id, artifact, taken.answer) });
    },
  }),
});

const idRow = v.optional(v.object({ id: v.string() }));

/** The deck that a person has made of a file already. */
function madeFrom({ database: { sql } }: Service, ownerId: string, id: string): string | undefined {
  return v.parse(
    idRow,
    sql.get`SELECT id FROM artifacts
      WHERE account_id = ${ownerId} AND kind = 'dvp' AND deleted_at IS NULL
        AND json_extract(metadata, '$.madeFrom') = ${id}`,
  )?.id;
}

/** It stands next to the file, when that is the person's own. */
function makeDeck(
  service: Service,
  ownerId: string,
  { id, title, ownerId: owner, projectId, folderId, originThreadId }: Artifact,
  files: readonly { path: string; sha256: string; size: number }[],
): string {
  const place = owner === ownerId ? { projectId, folderId, originThreadId } : {};
  service.events.note(ownerId, 'library.changed');
  return makeArtifact(service, {
    ...place,
    ownerId,
    kind: 'dvp',
    title: title.replace(/\.pptx$/i, ''),
    files,
    metadata: { primaryFile: DECK_FILE, madeFrom: id },
    author: { kind: 'person', id: ownerId },
  }).id;
}
