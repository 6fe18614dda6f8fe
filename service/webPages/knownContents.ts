import type { Artifact } from '../artifacts/artifacts.ts';
import type { ArtifactAuthor } from '../artifacts/versions.ts';
import type { Service } from '../common/service.ts';
import { uploadedSize } from '../uploads/uploads.ts';

/**
 * The size of a file that a page names by its digest. That alone opens no file of somebody else: the page has had it
 * before, or its writer has handed it in.
 */
export function findContent(
  service: Service,
  { id }: Artifact,
  author: ArtifactAuthor | null,
  sha256: string,
): number | undefined {
  const known = service.database.sql.get`SELECT size FROM artifact_files
    WHERE artifact_id = ${id} AND sha256 = ${sha256} LIMIT 1`;
  if (known) return Number(known['size']);
  return author?.kind === 'person' ? uploadedSize(service, author.id, sha256) : undefined;
}
