import type { Act } from '@dovrane/ui/acts/act.ts';
import { comment, download as saveIcon, history, share } from '@dovrane/ui/icons/roles.ts';
import { online } from 'svelte/reactivity/window';
import type { EditorKind } from '#lib/area/artifactViews.ts';
import { noPlaces } from '#lib/collab/anchorResolver.ts';
import { collabWords } from '#lib/collab/words.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { renameOpen } from './renameArtifact.ts';
import type { EditorChrome, SaveState, StageChrome, StageHost } from './stage.ts';

/** What a bar has to know of whatever is open, on its page as well as beside a conversation. */
export type BarHost = Pick<
  StageHost,
  | 'artifactId'
  | 'title'
  | 'canWrite'
  | 'version'
  | 'identity'
  | 'marginPane'
  | 'openMargin'
  | 'share'
>;

/** What a stage can do, as far as others cannot: anything else in its bar is made for it. */
export interface StageAbilities extends Partial<EditorChrome> {
  /** Stands in the menu, behind what all have. */
  more?: readonly Act[] | undefined;
  /** Saves the artefact on the device, as soon as it can. */
  download?: (() => void) | 'opening' | null | undefined;
  /** What sharing does besides, such as copying the address, and how that went. */
  sharing?: (Pick<Partial<Act>, 'label' | 'icon'> & { onclick(): void }) | undefined;
  /** For those in which one can write. */
  writing?: Writing | null | undefined;
  /** What is said about it stands within. */
  hasOwnComments?: boolean | undefined;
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

/** In rem: a narrower bar has all that others have too in its menu, but for sharing. */
const ROOMY = 44;

/**
 * Makes the bar of a stage from what that can do. Its own acts come first, then what all have, always in the same order
 * and place. The bright act at the end is "Share", or the stage's own, with "Share" before it.
 */
export function viewerChrome(host: BarHost, abilities: StageAbilities = {}): StageChrome {
  const { acts = [], more = [], download, sharing, writing, primary, ...others } = abilities;
  const { hasOwnComments, ...own } = others;
  const { name, color } = host.identity;
  const sharingAct = shareAct(host, sharing);
  const common = [
    ...(hasOwnComments ? [] : [paneAct(host, 'comments')]),
    paneAct(host, 'versions'),
    ...(download ? [downloadAct(download)] : []),
  ];
  return {
    title: host.title,
    readOnly: !host.canWrite,
    self: { id: 'self', name, color },
    peers: [],
    anchors: noPlaces,
    unreadable: [],
    onTitleChange: (title) => void renameOpen(host.artifactId, title),
    ...(writing && editorMembers(host, writing)),
    ...own,
    acts: [
      ...acts,
      ...common.map((act) => ({ ...act, compact: true, atEnd: true, from: ROOMY })),
      ...(primary && sharingAct ? [{ ...sharingAct, compact: true, atEnd: true }] : []),
      ...more.map((act, at) => ({ ...act, inMenu: true, separator: act.separator || at === 0 })),
    ],
    primary: primary ?? sharingAct,
  };
}

/** The bar of a stage that is on its way: all that others have too stands in its place already. */
export const openingChrome = (host: BarHost, kind: EditorKind | undefined): StageChrome =>
  viewerChrome(host, openingAbilities(host, kind));

export function openingAbilities(host: BarHost, kind: EditorKind | undefined): StageAbilities {
  const main = kind?.main?.();
  const nothing = () => {};
  const inRibbon = kind?.hasRibbon ?? false;
  const steps = { canUndo: false, canRedo: false, undo: nothing, redo: nothing, inRibbon };
  // A kind whose editor has not joined is only shown.
  const isEdited = kind?.mode === 'edit' && kind.load !== undefined;
  const isWritten = host.canWrite && isEdited && typeof host.version !== 'number';
  return {
    download: kind && 'opening',
    ...(main && { primary: { ...main, reason: translate('common.loading') } }),
    writing: isWritten ? { saving: { status: 'saved' }, steps } : null,
  };
}

function editorMembers(host: BarHost, { saving, steps, connection, review }: Writing) {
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
    review: review ?? null,
  } satisfies Partial<EditorChrome>;
}

const PANES = {
  comments: { word: 'paneComments', icon: comment },
  versions: { word: 'paneVersions', icon: history },
} as const;

/** Opens a pane beside the stage, or closes it. */
function paneAct(host: BarHost, pane: keyof typeof PANES): Act {
  const { word, icon } = PANES[pane];
  const isOpen = () => host.marginPane?.() === pane;
  return {
    label: collabWords()(word),
    icon,
    act: pane,
    onclick: () => host.openMargin?.(isOpen() ? null : pane),
  };
}

const downloadAct = (save: (() => void) | 'opening'): Act => ({
  label: translate('common.download'),
  icon: saveIcon,
  ...(save === 'opening' ? { reason: translate('common.loading') } : { onclick: save }),
});

function shareAct({ share: ask }: BarHost, sharing: StageAbilities['sharing']): Act | null {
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
