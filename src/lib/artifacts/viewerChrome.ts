import type { Act } from '@dovrane/ui/acts/act.ts';
import { comment, download as saveIcon, history } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import { noPlaces } from '#lib/collab/anchorResolver.ts';
import { collabWords } from '#lib/collab/words.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { renameOpen } from './renameArtifact.ts';
import type { EditorChrome, SaveState, StageChrome, StageHost } from './stage.ts';

/** What a stage can do, as far as others cannot: anything else in its bar is made for it. */
export interface StageAbilities extends Partial<EditorChrome> {
  /** Saves the artefact on the device. */
  download?: (() => void) | null | undefined;
  /** For those in which one can write. */
  writing?: Writing | null | undefined;
}

interface Writing {
  saving: { status: SaveState; saveNow?(): unknown };
  steps: { canUndo: boolean; canRedo: boolean; undo(): void; redo(): void };
  /** Left out for one in which everybody writes alone. */
  connection?: EditorChrome['connection'];
  review?: EditorChrome['review'];
}

/** Makes the bar of a stage from what that can do. What its acts are, and where they stand, is decided here alone. */
export function viewerChrome(host: StageHost, abilities: StageAbilities = {}): StageChrome {
  const { download, writing, acts = [], ...own } = abilities;
  const { name, color } = host.identity;
  return {
    title: host.title,
    readOnly: !host.canWrite,
    self: { id: 'self', name, color },
    peers: [],
    anchors: noPlaces,
    unreadable: [],
    primary: download && {
      label: translate('common.download'),
      icon: saveIcon,
      onclick: download,
    },
    ...(writing && editorMembers(host, writing)),
    ...own,
    acts: [...acts, ...paneActs(host)],
  };
}

function editorMembers(host: StageHost, { saving, steps, connection, review }: Writing) {
  return {
    saveStatus: {
      state: host.canWrite ? saving.status : 'readonly',
      ...(saving.saveNow && { retry: () => void saving.saveNow?.() }),
    },
    connection: connection ?? (online.current === false ? 'offline' : 'solo'),
    canUndo: steps.canUndo,
    canRedo: steps.canRedo,
    onUndo: () => steps.undo(),
    onRedo: () => steps.redo(),
    onTitleChange: (title) => void renameOpen(host.artifactId, title),
    review: review ?? null,
  } satisfies Partial<EditorChrome>;
}

/** What opens the panes beside a stage. */
function paneActs(host: StageHost): Act[] {
  const words = collabWords();
  return (
    [
      ['paneComments', comment, 'comments'],
      ['paneVersions', history, 'versions'],
    ] as const
  ).map(([word, icon, pane]) => ({
    label: words(word),
    icon,
    compact: true,
    keep: pane === 'comments',
    onclick: () => host.openMargin?.(pane),
  }));
}
