import { toast } from '@dovrane/ui';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { failureFromProblem } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { decodedSegment } from '#lib/core/routes/address.ts';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { openViewer, type ViewedFile, type ViewerKey } from './viewers.svelte.ts';

/** What stands before the paths that agents see, and is no part of the workspace. */
const ROOT = /^(?:.*\/\.sandbox\/|\/workspace\/|\/+)/;

/** The address of a file of a thread's workspace. Throws for a path that leads out of it. */
export function threadFileAssetPath(threadId: string, path: string, suffix = ''): string {
  const steps = path.replace(ROOT, '').split('/');
  // Agents also write "./notes.md" and "drafts//notes.md".
  const file = { threadId, path: steps.filter((step) => step !== '' && step !== '.').join('/') };
  return fillAddress('/v1/thread/:threadId/files/asset/:path{.+}', file) + suffix;
}

/** The file of the thread to which an address leads; undefined for any other address. */
export function threadFileOf(threadId: string, href: string): string | undefined {
  const { pathname } = new URL(href, location.href);
  const folder = fillAddress('/v1/thread/:threadId/files/asset/', { threadId });
  if (!pathname.startsWith(folder)) return undefined;
  return pathname.slice(folder.length).split('/').map(decodedSegment).join('/');
}

/** Opens a file in the viewer for its kind. Without one, the file is downloaded, and a toast says so. */
export async function openThreadFile(file: ViewedFile): Promise<void> {
  if (openViewer(viewerOf(file.path), file)) return;
  const name = file.path.split('/').at(-1) || translate('files.unnamed');
  try {
    const bytes = await readFile(file);
    downloadBytes(bytes, name, bytes.type);
    toast(translate('files.downloadedInstead', { name }), 'info');
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
}

function viewerOf(path: string): ViewerKey {
  const extension = /\.(\w+)$/.exec(path)?.[1]?.toLowerCase() ?? '';
  return BY_EXTENSION.get(extension) ?? 'file';
}

const BY_EXTENSION = new Map<string, ViewerKey>([
  ['md', 'markdown'],
  ['markdown', 'markdown'],
  ['mdx', 'markdown'],
  ['dvp', 'presentation'],
  ['dvf', 'flow'],
]);

async function readFile({ threadId, path }: ViewedFile): Promise<Blob> {
  const answer = await fetch(threadFileAssetPath(threadId, path)).catch((error: unknown) => {
    throw new BridgeError({ kind: 'network', message: String(error) });
  });
  if (answer.ok) return answer.blob();
  // A refusal says why in JSON; what stands before the service may answer anything.
  const problem: unknown = await answer.json().catch(() => ({}));
  throw new BridgeError(failureFromProblem({ ...Object(problem), status: answer.status }));
}
