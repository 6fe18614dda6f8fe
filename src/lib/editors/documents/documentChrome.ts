import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import { savedName } from '#lib/artifacts/savedName.ts';
import type { ReviewModel, StageChrome, StageHost } from '#lib/artifacts/stage.ts';
import { viewerChrome } from '#lib/artifacts/viewerChrome.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { withDownloadFlag } from '#lib/bridge/wire/artifactAddresses.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { PATIENCE_MS, within } from '#lib/core/within.ts';
import type { FileSaving } from '../saving/fileSaving.svelte.ts';
import { saveDocx } from './saving/saveDocx.ts';

interface Shown {
  host: StageHost;
  file: string;
  /** A few words beside the title. */
  middle: string;
  anchors: AnchorResolver;
  /** Null for those who only read. */
  writing: Writing | null;
}

interface Writing {
  /** Null while the document opens. */
  caret: CaretController | null;
  state: CaretState | null;
  review: ReviewModel | null;
  saving: FileSaving;
  /** The document as it is on the page, with what was said about it. */
  getBytes: () => Promise<Uint8Array | null>;
}

/** What stands in the bar above a document. */
export function documentChrome(shown: Shown): StageChrome {
  const { host, middle, anchors, writing } = shown;
  return viewerChrome(host, {
    readOnly: writing === null,
    middle,
    anchors,
    download: () => save(shown),
    writing: writing && {
      saving: writing.saving,
      steps: {
        canUndo: writing.state?.canUndo ?? false,
        canRedo: writing.state?.canRedo ?? false,
        undo: () => writing.caret?.undo(),
        redo: () => writing.caret?.redo(),
        inRibbon: true,
      },
      review: writing.review,
    },
  });
}

/** The stored file holds the comments of its last save: newer ones go along as well. */
async function save({ host, file, writing }: Shown): Promise<void> {
  // Without a network it goes without them.
  await within(PATIENCE_MS, host.comments.flush());
  await writing?.saving.saveNow();
  const bytes = await writing?.getBytes();
  if (bytes) return saveDocx(bytes, savedName(host.title, file));
  const address = host.transport.mediaUrl(file);
  // What writes in documents is large.
  const isSaved = await import('./saving/saveWithComments.ts')
    .then(({ saveWithComments }) => saveWithComments(host, file, address))
    .catch((error: unknown) => console.warn('[document] the plain file is saved:', error));
  if (!isSaved) await deviceAdapter.openExternal(withDownloadFlag(address));
}
