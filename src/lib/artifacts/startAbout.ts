import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { startHref } from '#lib/core/routes/threads.ts';
import type { ArtifactRecord } from './records.ts';

type About = Pick<ArtifactRecord, 'artifactId' | 'kind' | 'metadata'>;

/** Where a conversation about an artefact begins. Of a link, the file that it leads to comes along. */
export function startAbout(artifact: About, project: string | null): string {
  const linked = linkedFile(artifact);
  return startHref(
    project,
    linked === null ? { attach: bareArtifactId(artifact.artifactId) } : { microsoft: [linked] },
  );
}

function linkedFile({ kind, metadata }: About): string | null {
  if (kind !== 'm365_link') return null;
  const { driveId, itemId } = Object(jsonIn(metadata ?? ''));
  const isNamed = typeof driveId === 'string' && typeof itemId === 'string';
  return isNamed ? m365ItemKey({ driveId, itemId }) : null;
}
