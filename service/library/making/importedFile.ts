import { fileNameOf as lastPartOf } from '#lib/bridge/wire/uploadPlace.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { nameOfFile } from '../../artifacts/fileNames.ts';
import { notFound, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { uploadedSize } from '../../uploads/uploads.ts';

/** What the person has uploaded, as a file of an artefact. */
export function importedFile(
  service: Service,
  accountId: string,
  { sha256, fileName }: { sha256: string; fileName: string },
): { ok: true; title: string; file: ArtifactFile } | Refusal {
  const size = uploadedSize(service, accountId, sha256);
  if (size === undefined) return notFound('upload');
  const title = lastPartOf(fileName);
  return { ok: true, title, file: { path: nameOfFile({ title }, { path: title }), sha256, size } };
}
