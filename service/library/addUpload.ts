import { makeArtifact, type Artifact } from '../artifacts/artifacts.ts';
import { kindOfFile } from '../artifacts/kinds.ts';
import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { importedFile } from './making/importedFile.ts';

/** Makes an artefact of a file that came in for a person, at the top of their library. */
export function addUpload(
  service: Service,
  ownerId: string,
  sent: { sha256: string; fileName: string },
): { ok: true; artifact: Artifact } | Refusal {
  const imported = importedFile(service, ownerId, sent);
  if (!imported.ok) return imported;
  const { title, file } = imported;
  const artifact = makeArtifact(service, {
    ownerId,
    kind: kindOfFile(service, file.path),
    title,
    files: [file],
    metadata: { primaryFile: file.path },
    author: { kind: 'person', id: ownerId },
  });
  return { ok: true, artifact };
}
