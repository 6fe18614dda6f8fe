import { panelViewOf, type PanelViewSlot } from '#lib/area/artifactViews.ts';
import { libraryDownloadUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { artifactKindOf } from '../kinds.ts';
import { primaryFileOf, type ArtifactRecord } from '../records.ts';
import { savedName } from '../savedName.ts';

/** What has joined to show an artefact beside a conversation. */
export function viewSlotOf(artifact: ArtifactRecord): PanelViewSlot | undefined {
  if (artifact.kind !== 'document') return panelViewOf(artifact.kind);
  const path = primaryFileOf(artifact) ?? '';
  const category = fileCategory({ path });
  // A picture that is a document is one to read.
  return artifactKindOf(category) ? undefined : panelViewOf(category, path);
}

/** Saves the main file, with what its view adds to it. */
export async function saveMainFile(artifact: ArtifactRecord, file: string): Promise<void> {
  const slot = viewSlotOf(artifact);
  const isSaved = await slot
    ?.load()
    .then((view) => view.default.save?.(artifact, file))
    .catch((error: unknown) => console.warn('[artifacts] the plain file is saved:', error));
  if (isSaved) return;
  const { deviceAdapter } = await import('#lib/bridge/device/deviceAdapter.ts');
  await deviceAdapter.saveFile(
    libraryDownloadUrl(artifact.artifactId, file),
    savedName(artifact.title, file),
  );
}
