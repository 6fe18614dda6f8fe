import { expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { deckChrome } from './deckChrome.ts';
import type { DeckChromeState } from './editing/host/deckChromeState.ts';
import type { EditorTranslator } from './editing/texts/editorTexts.ts';
import { deckControls } from './panel/deckActs.ts';

const act = () => {};
const state: DeckChromeState = {
  title: 'Tides',
  readOnly: false,
  slideCount: 2,
  slideIndex: 1,
  blank: false,
  saveStatus: null,
  connection: 'shared',
  peers: [],
  onFollow: act,
  canUndo: true,
  canRedo: false,
  onUndo: act,
  onRedo: act,
  onTitleChange: act,
  onNew: act,
  onOpenPptx: act,
  onOpenDemo: act,
  onSave: act,
  canExportPptx: true,
  onExportPptx: act,
  assistantOpen: false,
  onToggleAssistant: act,
  linkCopied: false,
  onShare: act,
  onSlideshow: act,
  onPresenterMode: act,
  reopen: async () => {},
};
const t: EditorTranslator = (...[key]) => key;
const panelT: Translate = (...[key]) => key.replace(/^\w+\./, '');
const labelsOf = (acts: readonly { label: string }[] = []) => acts.map(({ label }) => label);

it.each<[Partial<DeckChromeState>, string | undefined, string]>([
  [{}, 'shSlideCountMany', 'barNewDeck barOpenPptxFile pnlSaveDvoParen barExportPowerPoint'],
  [
    { slideCount: 1, canExportPptx: false },
    'shSlideCountOne',
    'barNewDeck barOpenPptxFile pnlSaveDvoParen',
  ],
  [{ slideCount: 0, readOnly: true }, undefined, 'pnlSaveDvoParen barExportPowerPoint'],
])('%j has "%s" beside its name, and in its file menu %s', (changed, middle, items) => {
  const chrome = deckChrome({ ...state, ...changed }, t);
  expect([chrome.middle, chrome.connection]).toEqual([middle, 'live']);
  expect(labelsOf(chrome.acts[0]?.items).join(' ')).toBe(items);
});

it.each<[string, DeckChromeState | undefined, boolean, string]>([
  [
    'an open deck',
    state,
    false,
    'undo redo assistant deckNew deckOpenDemo deckOpenPptx exportChoice present',
  ],
  [
    'one that opens',
    undefined,
    false,
    'undo redo assistant deckNew deckOpenDemo deckOpenPptx exportChoice present',
  ],
  ['one to read', { ...state, readOnly: true }, false, 'assistant exportChoice present'],
  ['an older version', { ...state, readOnly: true }, true, 'exportChoice'],
])('%s beside a conversation offers %s', (_, deck, isOlder, labels) => {
  const { tools, secondary, primary } = deckControls(deck, panelT, { isOlder, openExports: act });
  const acts = [...tools, ...secondary, ...(primary ? [primary] : [])];
  expect(labelsOf(acts).join(' ')).toBe(labels);
  expect(acts.every(({ reason }) => reason === 'loadingPresentation')).toBe(deck === undefined);
});
