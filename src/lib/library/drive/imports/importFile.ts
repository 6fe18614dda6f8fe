import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { LARGEST_FILE } from '#lib/bridge/files/blobRoutes.ts';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';

/** Where in the library something is brought in. */
export interface ImportPlace {
  /** Null at the root. */
  folderId: string | null;
  projectId: string | null;
}

/** Pictures and films are things of their own, everything else is a document. */
export type ImportedKind = 'image' | 'video' | 'document';

export interface ImportedFile {
  id: string;
  name: string;
  kind: ImportedKind;
  /** It could not be put into its folder, and lies at the root. */
  atRoot: boolean;
}

/** Makes an artefact of a file; throws what stood in the way. */
export async function importFile(
  bridge: Pick<Bridge, 'invoke'>,
  file: File,
  { folderId, projectId }: ImportPlace,
  signal: AbortSignal,
): Promise<ImportedFile> {
  const { name, type: mimeType } = file;
  if (file.size > LARGEST_FILE) {
    const max = formatBytes(LARGEST_FILE, currentLocale());
    throw new Error(translate('fileDrop.refusedSize', { file: name, max }));
  }
  const bytes = await file.arrayBuffer();
  const category = fileCategory({ path: name, mimeType });
  if (category !== 'image' && category !== 'video') {
    const place = { ...(folderId && { folderId }), ...(projectId && { projectId }) };
    const document = { bytes, name, mimeType: mimeType || undefined, ...place };
    const made = await bridge.invoke('document:import', document, { signal });
    if (!made.ok) throw new Error(made.error);
    return { id: made.id, name, kind: 'document', atRoot: false };
  }
  const stored = await bridge.invoke('attachment:upload', { bytes, name, mimeType }, { signal });
  if (!stored.ok) throw new Error(stored.error);
  const { id } = await bridge.invoke('artifact:createFromAsset', {
    kind: category,
    projectId,
    sha256: stored.attachment.sha256,
    fileName: name,
  });
  return { id, name, kind: category, atRoot: !(await fileInto(bridge, id, folderId)) };
}

async function fileInto(
  bridge: Pick<Bridge, 'invoke'>,
  artifactId: string,
  folderId: string | null,
): Promise<boolean> {
  if (folderId === null) return true;
  try {
    const { chosen } = await bridge.invoke('artifact:setFolder', { artifactId, folderId });
    return chosen.artifacts > 0;
  } catch {
    // It is there all the same, and the person is told where.
    return false;
  }
}
