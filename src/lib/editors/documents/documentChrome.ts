import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import { download } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import { marginActs } from '#lib/artifacts/marginActs.ts';
import { renameArtifact } from '#lib/artifacts/renameArtifact.ts';
import { savedName } from '#lib/artifacts/savedName.ts';
import type { ReviewModel, StageChrome, StageHost } from '#lib/artifacts/stage.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { withDownloadFlag } from '#lib/bridge/wire/artifactAddresses.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { PATIENCE_MS, within } from '#lib/core/within.ts';
import { translate } from '#lib/core/translate.svelte.ts';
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
  caret: CaretController;
  state: CaretState;
  review: ReviewModel;
  saving: FileSaving;
  /** The document as it is on the page, with what was said about it. */
  getBytes: () => Promise<Uint8Array | null>;
}

/** What stands in the bar above a document. */
export function documentChrome(shown: Shown): StageChrome {
  const { host, middle, anchors, writing } = shown;
  const viewer = {
    title: host.title,
    readOnly: writing === null,
    middle,
    self: { id: 'self', name: host.identity.name, color: host.identity.color } as const,
    peers: [],
    acts: marginActs(host),
    primary: {
      label: translate('common.download'),
      icon: download,
      onclick: () => save(shown),
    },
    anchors,
    unreadable: [],
  };
  if (!writing) return viewer;
  const { caret, state, review, saving } = writing;
  return {
    ...viewer,
    saveStatus: { state: saving.status, retry: () => void saving.saveNow() },
    connection: online.current === false ? 'offline' : 'solo',
    canUndo: state.canUndo,
    canRedo: state.canRedo,
    onUndo: () => caret.undo(),
    onRedo: () => caret.redo(),
    onTitleChange: (title) => void renameArtifact(host.artifactId, title),
    review,
  };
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
