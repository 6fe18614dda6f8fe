import { toast } from '@dovrane/ui';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { pickFiles } from '#lib/core/pickFiles.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { refreshLibrary } from './runBulkAct.ts';

let importing = false;

/** Lets the person pick a file of the same kind, which becomes the next version of the document. */
export async function addDocumentVersion({
  artifactId,
  mainFile,
}: Pick<ArtifactRecord, 'artifactId' | 'mainFile'>): Promise<void> {
  if (importing || !hasBridge()) return;
  const ending = /\.[^./]+$/.exec(mainFile?.relPath ?? '')?.[0] ?? '';
  const [file] = await pickFiles(ending, { multiple: false });
  if (!file) return;
  importing = true;
  try {
    const { name, type: mimeType } = file;
    const bytes = await file.arrayBuffer();
    const document = { bytes, name, mimeType: mimeType || undefined, artifactId };
    const answer = await getBridge().invoke('document:import', document);
    if (answer.ok) toast(translate('artifacts.documentVersionAdded', { n: answer.version }));
    else fail(answer.error);
    await refreshLibrary();
  } catch (failure) {
    fail(failureText(failure));
  } finally {
    importing = false;
  }
}

const fail = (detail: string) =>
  toast(translate('artifacts.documentImportFailed'), 'bad', undefined, { detail });
