import type { Act } from '@dovrane/ui';
import { assistant, done, present } from '@dovrane/ui/icons/roles.ts';
import type { EditorChrome } from '#lib/artifacts/stage.ts';
import type { StageAbilities } from '#lib/artifacts/viewerChrome.ts';
import { noPlaces } from '#lib/collab/anchorResolver.ts';
import type { DeckChromeState } from './editing/host/deckChromeState.ts';
import type { EditorTranslator } from './editing/texts/editorTexts.ts';

const CONNECTIONS = { connecting: 'connecting', shared: 'live', local: 'solo' } as const;

/** What a deck adds to the bar above it. */
export function deckChrome(
  state: DeckChromeState,
  t: EditorTranslator,
): EditorChrome & StageAbilities {
  const { title, readOnly, slideCount: n, identity, saveStatus, connection, linkCopied } = state;
  const { canUndo, canRedo, onUndo, onRedo, onTitleChange, onShare } = state;
  return {
    title,
    readOnly,
    ...(n > 0 && { middle: t(n > 1 ? 'shSlideCountMany' : 'shSlideCountOne', { n }) }),
    ...(identity && { self: { ...identity, id: 'self' } }),
    peers: state.peers.map(({ peer, name, color, slide }) => ({
      id: peer,
      name: name || t('pnlAPeer'),
      color,
      detail: t('pnlSlideN', { n: slide + 1 }),
      onSelect: () => state.onFollow(slide),
    })),
    acts: [
      fileMenu(state, t),
      {
        label: t('pnlAssistant'),
        icon: assistant,
        compact: true,
        checked: state.assistantOpen,
        onclick: state.onToggleAssistant,
      },
    ],
    download: state.canExportPptx ? state.onExportPptx : undefined,
    sharing: { onclick: onShare, ...(linkCopied && { label: t('pnlLinkCopied'), icon: done }) },
    primary: {
      label: t('barPresent'),
      icon: present,
      onclick: state.onSlideshow,
      menuLabel: t('barPresentOptions'),
      items: [
        { label: t('pnlPresenterMode'), onclick: state.onPresenterMode },
        {
          label: t('barInteractivePreview'),
          checked: state.interactivePreviewOn,
          multiple: true,
          onclick: state.onInteractivePreview,
          ...(!state.canInteractivePreview && {
            disabled: true,
            reason: t('barNoInteractiveBlock'),
          }),
        },
      ],
    },
    anchors: state.anchors ?? noPlaces,
    unreadable: [],
    saveStatus,
    connection: CONNECTIONS[connection],
    canUndo,
    canRedo,
    onUndo,
    onRedo,
    stepsInRibbon: true,
    onTitleChange,
    review: state.review ?? null,
  };
}

function fileMenu(state: DeckChromeState, t: EditorTranslator): Act {
  const opening = [
    { label: t('barNewDeck'), onclick: state.onNew },
    { label: t('barOpenPptxFile'), onclick: state.onOpenPptx },
  ];
  const busy = state.exporting && { disabled: true, reason: t('barExporting') };
  const platforms = [
    { label: t('barExportScorm'), onclick: state.onExportScorm, ...busy },
    { label: t('barExportScorm12'), onclick: state.onExportScorm12, ...busy },
    { label: t('barExportCmi5'), onclick: state.onExportCmi5, ...busy },
  ];
  const [first, ...others] = [
    ...(state.canExportPptx
      ? [{ label: t('barExportPowerPoint'), onclick: state.onExportPptx }]
      : []),
    ...(state.canExportPlatform ? platforms : []),
  ];
  const heading = { heading: t('barExportGroup'), separator: !state.readOnly };
  return {
    label: t('pnlFile'),
    keep: true,
    // Before presenting shrinks to its icon.
    from: 44,
    items: [
      ...(state.readOnly ? [] : opening),
      { label: t('pnlSaveDvoParen'), onclick: state.onSave },
      ...(first ? [{ ...first, ...heading }, ...others] : []),
    ],
  };
}
