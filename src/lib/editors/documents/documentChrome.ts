import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import { comment, download, history } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import { renameArtifact } from '#lib/artifacts/renameArtifact.ts';
import type { ReviewModel, StageChrome, StageHost } from '#lib/artifacts/stage.ts';
import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';
import { withDownloadFlag } from '#lib/bridge/wire/artifactAddresses.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import { collabWords } from '#lib/collab/words.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { DocumentSaving } from './documentSaving.svelte.ts';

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
  saving: DocumentSaving;
}

/** What stands in the bar above a document. */
export function documentChrome(shown: Shown): StageChrome {
  const { host, file, middle, anchors, writing } = shown;
  const words = collabWords();
  const viewer = {
    title: host.title,
    readOnly: writing === null,
    middle,
    self: { id: 'self', name: host.identity.name, color: host.identity.color } as const,
    peers: [],
    acts: (
      [
        ['paneComments', comment, 'comments'],
        ['paneVersions', history, 'versions'],
      ] as const
    ).map(([word, icon, pane]) => ({
      label: words(word),
      icon,
      compact: true,
      onclick: () => host.openMargin?.(pane),
    })),
    primary: {
      label: translate('common.download'),
      icon: download,
      async onclick() {
        await writing?.saving.saveNow();
        await deviceAdapter.openExternal(withDownloadFlag(host.transport.mediaUrl(file)));
      },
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
