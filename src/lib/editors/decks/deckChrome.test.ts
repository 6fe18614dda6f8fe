import { expect, it } from 'vitest';
import { deckChrome } from './deckChrome.ts';
import type { DeckChromeState } from './editing/host/deckChromeState.ts';
import type { EditorTranslator } from './editing/texts/editorTexts.ts';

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
  canExportPlatform: false,
  exporting: false,
  onExportScorm: act,
  onExportScorm12: act,
  onExportCmi5: act,
  assistantOpen: false,
  onToggleAssistant: act,
  linkCopied: false,
  onShare: act,
  onSlideshow: act,
  onPresenterMode: act,
  onInteractivePreview: act,
  interactivePreviewOn: false,
  canInteractivePreview: false,
  reopen: async () => {},
};
const t: EditorTranslator = (...[key]) => key;
const labelsOf = (acts: readonly { label: string }[] = []) => acts.map(({ label }) => label);

it.each<[Partial<DeckChromeState>, string | undefined, string]>([
  [{}, 'shSlideCountMany', 'barNewDeck barOpenPptxFile pnlSaveDvoParen barExportPowerPoint'],
  [
    { slideCount: 1, canExportPptx: false },
    'shSlideCountOne',
    'barNewDeck barOpenPptxFile pnlSaveDvoParen',
  ],
  [
    { canExportPptx: false, canExportPlatform: true, readOnly: true },
    'shSlideCountMany',
    'pnlSaveDvoParen barExportScorm barExportScorm12 barExportCmi5',
  ],
  [{ slideCount: 0, readOnly: true }, undefined, 'pnlSaveDvoParen barExportPowerPoint'],
])('%j has "%s" beside its name, and in its file menu %s', (changed, middle, items) => {
  const chrome = deckChrome({ ...state, ...changed }, t);
  expect([chrome.middle, chrome.connection]).toEqual([middle, 'live']);
  expect(labelsOf(chrome.acts[0]?.items).join(' ')).toBe(items);
});

it('makes one course at a time, and says so', () => {
  const [file] = deckChrome({ ...state, canExportPlatform: true, exporting: true }, t).acts ?? [];
  const [pptx, ...platforms] = file?.items?.slice(-4) ?? [];
  expect(pptx).toMatchObject({ heading: 'barExportGroup' });
  expect(pptx?.disabled).toBeUndefined();
  expect(platforms.map(({ reason }) => reason)).toEqual(Array(3).fill('barExporting'));
});
