import { goto } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { open } from '#lib/area/open.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { storedPath } from '#lib/bridge/files/threadFileAddress.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { threadOfPath } from '#lib/bridge/wire/workspacePaths.ts';
import { threadArtifactHref, threadFileHref, threadIdOf } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { fileKinds } from './fileKinds.ts';
import { resolveFileReference, type NamedReference } from './fileReference.ts';
import { openFileViewer, openFileViewerAt } from './fileViewer.svelte.ts';
import { openOwnViewer } from './openThreadFile.ts';
import { refusalText } from './refusalText.ts';

/**
 * Opens what a run or a message names: beside the conversation where that is shown, else over the page.
 * A toast says why a file cannot be had.
 */
export function openFileReference(reference: NamedReference): void {
  const found = resolveFileReference(reference, fileKinds);
  if (found.kind === 'none') return;
  if (found.kind === 'refused') {
    toast(translate(refusalText(found.reason)), 'bad');
    return;
  }
  const shown = threadIdOf(location);
  if (found.kind === 'artifact') {
    void open({ kind: 'artifact', id: found.artifactId });
    return;
  }
  const { path } = found;
  const line = 'line' in found ? found.line : undefined;
  const { label: title, mime } = reference;
  const threadId = threadOfPath(path, reference.threadId ?? shown);
  if (openOwnViewer({ threadId, path, line, title }, mime)) return;
  if (found.kind === 'page' && threadId !== null && threadId === shown) {
    void openWebPage(threadId, path).catch(() => openFileViewer(path, title, mime, threadId));
  } else if (found.kind !== 'page' && threadId !== null && threadId === shown) {
    const address = threadFileHref(new URL(location.href), threadId, storedPath(path), line);
    void goto(address, { reset: false });
  } else if (line === undefined) openFileViewer(path, title, mime, threadId);
  else openFileViewerAt(path, line, title, mime, threadId);
}

/** An HTML file is looked at as browsers show it. Rejects when it cannot become a page. */
async function openWebPage(threadId: string, path: string): Promise<void> {
  const relPath = storedPath(path);
  const { artifactId } = await getBridge().invoke('thread:openPage', { threadId, relPath });
  await goto(threadArtifactHref(threadId, bareArtifactId(artifactId)), { reset: false });
}

/** An artefact beside the conversation that is shown; null where none is. */
export function artifactInThreadHref(
  artifactId: ArtifactId,
  threadId: string | null,
): string | null {
  return threadId === null ? null : threadArtifactHref(threadId, bareArtifactId(artifactId));
}
