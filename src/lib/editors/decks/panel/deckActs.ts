import { assistant, present, redo, undo } from '@dovrane/ui/icons/roles.ts';
import { AGENT } from '#lib/collab/callAgent.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { StageAct, StageControls } from '#lib/files/stageControls.ts';
import type { DeckChromeState } from '../editing/host/deckChromeState.ts';

/** What can be done with a deck beside a conversation. It is missing while it opens. */
type Deck = DeckChromeState | undefined;

interface Asked {
  /** Asks as what the deck is to be saved. */
  openExports(): void;
  /** An older version is shown. */
  isOlder: boolean;
}

export function deckControls(deck: Deck, t: Translate, asked: Asked): StageControls {
  const position =
    deck && deck.slideCount > 0
      ? { unit: 'slide' as const, n: deck.slideIndex + 1, total: deck.slideCount }
      : null;
  if (asked.isOlder) {
    const exporting = { label: t('artifactPanel.exportChoice'), onclick: asked.openExports };
    return { position: null, tools: [], secondary: [exporting] };
  }
  const exporting = exportChoice(deck, t, asked);
  return {
    position,
    tools: deckTools(deck, t),
    primary: presentAct(deck, t),
    secondary: [...deckFileMenu(deck, t), exporting],
  };
}

export function deckTools(deck: Deck, t: Translate): StageAct[] {
  if (deck?.readOnly) return [chatTool(deck, t)];
  const loading = deck ? undefined : t('artifactPanel.loadingPresentation');
  return [
    {
      label: t('artifactPanel.undo'),
      icon: undo,
      keys: { key: 'z' },
      disabled: !deck?.canUndo,
      reason: loading ?? (deck?.canUndo ? undefined : t('artifactPanel.nothingToUndo')),
      onclick: () => deck?.onUndo(),
    },
    {
      label: t('artifactPanel.redo'),
      icon: redo,
      keys: { key: 'z', shift: true },
      disabled: !deck?.canRedo,
      reason: loading ?? (deck?.canRedo ? undefined : t('artifactPanel.nothingToRedo')),
      onclick: () => deck?.onRedo(),
    },
    chatTool(deck, t),
  ];
}

/** Opens the conversation that the deck carries. */
const chatTool = (deck: Deck, t: Translate): StageAct => ({
  ...whenOpen(deck, t),
  label: t('artifactPanel.assistant', { agent: AGENT.name }),
  icon: assistant,
  checked: deck?.assistantOpen ?? false,
  onclick: () => deck?.onToggleAssistant(),
});

/** What puts another deck in the place of this one. */
export function deckFileMenu(deck: Deck, t: Translate): StageAct[] {
  if (deck?.readOnly) return [];
  return [
    {
      ...whenOpen(deck, t),
      label: t('artifactPanel.deckNew'),
      heading: t('artifactPanel.fileMenu'),
      onclick: () => deck?.onNew(),
    },
    {
      ...whenOpen(deck, t),
      label: t('artifactPanel.deckOpenDemo'),
      onclick: () => deck?.onOpenDemo(),
    },
    {
      ...whenOpen(deck, t),
      label: t('artifactPanel.deckOpenPptx'),
      onclick: () => deck?.onOpenPptx(),
    },
  ];
}

export function presentAct(deck: Deck, t: Translate): StageAct {
  return {
    ...whenOpen(deck, t),
    label: t('common.present'),
    icon: present,
    menuLabel: t('artifactPanel.presentOptions'),
    items: [
      {
        ...whenOpen(deck, t),
        label: t('artifactPanel.presenterMode'),
        onclick: () => deck?.onPresenterMode(),
      },
    ],
    onclick: () => deck?.onSlideshow(),
  };
}

/** As what a deck can be taken along. */
export function deckExportItems(deck: Deck, t: Translate): StageAct[] {
  if (!deck) return [];
  return [
    { label: t('artifactPanel.formatDvo'), onclick: deck.onSave },
    ...(deck.canExportPptx
      ? [{ label: t('artifactPanel.formatPptx'), onclick: deck.onExportPptx }]
      : []),
  ];
}

const exportChoice = (deck: Deck, t: Translate, { openExports }: Asked): StageAct => ({
  ...whenOpen(deck, t),
  label: t('artifactPanel.exportChoice'),
  onclick: openExports,
});

const whenOpen = (deck: Deck, t: Translate) =>
  deck ? {} : { disabled: true, reason: t('artifactPanel.loadingPresentation') };
