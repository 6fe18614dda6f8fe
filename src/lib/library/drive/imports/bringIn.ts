import { toast, type ToastAction } from '@dovrane/ui';
import { open } from '#lib/area/open.ts';
import type { FileInFolders } from '#lib/core/files/folderOfFiles.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { refreshLibrary } from '../../acts/runBulkAct.ts';
import type { ImportedFile, ImportPlace } from './importFile.ts';
import { importAgain, importFiles } from './imports.svelte.ts';

/** Brings in what somebody picked or dropped, and tells what has come. A single file that was picked opens. */
export async function bringIn(
  files: readonly FileInFolders[],
  place: ImportPlace,
  { opens = false } = {},
): Promise<void> {
  if (files.length === 0) return;
  const arrived = await importFiles(files, place);
  const isOne = files.length === 1;
  await tell(arrived, isOne && opens ? undefined : openAction(arrived));
  const [only] = arrived;
  if (opens && isOne && only) await open({ kind: 'artifact', id: only.id });
}

export async function bringInAgain(): Promise<void> {
  const arrived = await importAgain();
  await tell(arrived, openAction(arrived));
}

/** What has come may lie far down in the list. */
function openAction([only, ...others]: readonly ImportedFile[]): ToastAction | undefined {
  if (!only || others.length > 0) return undefined;
  const run = () => void open({ kind: 'artifact', id: only.id });
  return { label: translate('common.open'), run };
}

const IMPORTED = {
  image: 'artifacts.imageImported',
  video: 'artifacts.videoImported',
  document: 'artifacts.documentImported',
} as const;

async function tell(arrived: readonly ImportedFile[], action?: ToastAction): Promise<void> {
  const [only] = arrived;
  // What failed stands on the page, with its reason.
  if (!only) return;
  await refreshLibrary();
  if (arrived.length > 1) {
    toast(translate('library.importedMany', { n: arrived.length }));
  } else if (only.atRoot) {
    toast(translate('library.importedAtRoot', { name: only.name }), 'warn', action);
  } else {
    toast(translate(IMPORTED[only.kind]), 'good', action, { detail: only.name });
  }
}
