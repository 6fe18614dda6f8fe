import type { Act } from '@dovrane/ui/acts/act.ts';
import { comment, download as saveIcon, history, share } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import type { EditorKind } from '#lib/area/artifactViews.ts';
import { noPlaces } from '#lib/collab/anchorResolver.ts';
import { collabWords } from '#lib/collab/words.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { renameOpen } from './renameArtifact.ts';
import type { EditorChrome, SaveState, StageChrome, StageHost } from './stage.ts';

/** What a stage can do, as far as others cannot: anything else in its bar is made for it. */
export interface StageAbilities extends Partial<EditorChrome> {
  /** Saves the artefact on the device. */
  download?: (() => void) | null | undefined;
  /** What sharing does besides, such as copying the address, and how that went. */
  sharing?: (Pick<Partial<Act>, 'label' | 'icon'> & { onclick(): void }) | undefined;
  /** For those in which one can write. */
  writing?: Writing | null | undefined;
}

interface Writing {
  saving: { status: SaveState; saveNow?(): unknown };
  steps: {
    canUndo: boolean;
    canRedo: boolean;
    undo(): void;
    redo(): void;
    /** A ribbon shows them as well. */
    inRibbon?: boolean;
  };
  /** Left out for one in which everybody writes alone. */
  connection?: EditorChrome['connection'];
  review?: EditorChrome['review'];
}

/**
 * Makes the bar of a stage from what that can do. Its own acts come first, then what all have, always in the same order.
 * The bright act at the end is "Share", or the stage's own, with "Share" before it.
 */
export function viewerChrome(host: StageHost, abilities: StageAbilities = {}): StageChrome {
  const { download, sharing, writing, primary, acts = [], ...own } = abilities;
  const { name, color } = host.identity;
  const sharingAct = shareAct(host, sharing);
  return {
    title: host.title,
    readOnly: !host.canWrite,
    self: { id: 'self', name, color },
    peers: [],
    anchors: noPlaces,
    unreadable: [],
    ...(writing && editorMembers(host, writing)),
    ...own,
    acts: [
      ...acts,
      ...paneActs(host),
      ...(download ? [downloadAct(download)] : []),
      ...(primary && sharingAct ? [{ ...sharingAct, compact: true, pinned: true }] : []),
    ],
    primary: primary ?? sharingAct,
  };
}

/** The bar of a stage that is on its way: all that others have too stands in its place already. */
export function openingChrome(host: StageHost, kind: EditorKind | undefined): StageChrome {
  const main = kind?.main?.();
  const nothing = () => {};
  const steps = { canUndo: false, canRedo: false, undo: nothing, redo: nothing };
  const isWritten = host.canWrite && kind?.mode === 'edit' && typeof host.version !== 'number';
  return viewerChrome(host, {
    ...(main && { primary: { ...main, reason: translate('common.loading') } }),
    writing: isWritten ? { saving: { status: 'saved' }, steps } : null,
  });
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
    stepsInRibbon: steps.inRibbon,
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

const downloadAct = (onclick: () => void): Act => ({
  label: translate('common.download'),
  icon: saveIcon,
  compact: true,
  onclick,
});

function shareAct({ share: ask }: StageHost, sharing: StageAbilities['sharing']): Act | null {
  if (!ask) return null;
  return {
    label: translate('artifactPanel.share'),
    icon: share,
    ...sharing,
    onclick: () => {
      sharing?.onclick();
      ask();
    },
  };
}
