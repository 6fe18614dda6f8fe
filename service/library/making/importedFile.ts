import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { fileNameOf as lastPartOf } from '#lib/bridge/wire/uploadPlace.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { endingOf, nameOfFile } from '../../artifacts/fileNames.ts';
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

const KINDS: Readonly<Partial<Record<ReturnType<typeof fileCategory>, string>>> = {
  image: 'image',
  audio: 'audio',
  video: 'video',
};
const OF_ENDING: Readonly<Record<string, string>> = {
  '.html': 'html',
  '.htm': 'html',
  '.glb': 'model3d',
};

/** What a file is shown as. */
export function kindOfFile(path: string): string {
  return OF_ENDING[endingOf(path)] ?? KINDS[fileCategory({ path })] ?? 'document';
}
