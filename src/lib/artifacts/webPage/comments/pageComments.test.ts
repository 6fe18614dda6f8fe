import { expect, test, vi } from 'vitest';
import type { FrameElement, StageMessage } from '#lib/bridge/wire/pageFrame.ts';
import { anchorStateOf, pagePathOf, projectAnchorBox } from './anchorPlaces.ts';
import { CaptureAsks, type PagePick } from './captureAsks.svelte.ts';
import { elementFilesOf, pageAnchorFromPick, pageAnchorLabel } from './pageAnchors.ts';
import type { PageCommentWords } from './pageCommentWords.ts';

const box = { x: 10, y: 20, width: 100, height: 50 };
const element = (more: Partial<FrameElement> = {}): FrameElement => {
  return { ...box, tag: 'p', locator: '1/0', ...more };
};

const words: PageCommentWords = {
  goto: '',
  orphan: '',
  hint: '',
  page: 'the page',
  tag: (tag) => `<${tag}>`,
  quote: (text) => `“${text}”`,
  more: (first, n) => `${first} +${n}`,
  leftOut: (n) => `${n} left out`,
  version: (version) => version,
};

test('of many moves of the pointer only the last is asked for, and a pick ends them', () => {
  const told: Extract<StageMessage, { kind: 'dovrane-capture-ask' }>[] = [];
  const picked = vi.fn<(pick: PagePick) => void>();
  const asks = new CaptureAsks(
    (message) => void (message.kind === 'dovrane-capture-ask' && told.push(message)),
    picked,
  );
  for (const x of [1, 2, 3]) asks.hover({ x, y: 0 });
  expect(told.map(({ ask }) => ask)).toEqual([{ kind: 'dovrane-capture-element', x: 1, y: 0 }]);
  const answer = { kind: 'dovrane-capture-element', path: '/', element: element() } as const;
  asks.hear({ ...answer, id: told[0]?.id ?? '' });
  expect(asks.hovered).toEqual(element());
  expect(told[1]?.ask).toEqual({ kind: 'dovrane-capture-element', x: 3, y: 0 });

  asks.pick({ kind: 'zone', rect: box });
  asks.hear({ ...answer, id: told[1]?.id ?? '' });
  expect([asks.hovered, picked.mock.calls.length]).toEqual([undefined, 0]);
  asks.hear({ kind: 'dovrane-capture-zone', id: told[2]?.id ?? '', path: '/' });
  expect(picked).toHaveBeenCalledExactlyOnceWith({ elements: [], zone: box, path: '/' });
});

test('a comment holds what it can of what was picked, and says how much it left out', () => {
  const elements = Array.from({ length: 45 }, (_, at) => element({ locator: `1/${at}` }));
  const pick = { zone: box, pageWidth: 800, path: 'index.html' };
  const { anchor, leftOut } = pageAnchorFromPick({
    ...pick,
    elements: [element({ tag: 'x'.repeat(65) }), ...elements],
  });
  expect([anchor?.elements.length, anchor?.elements[0]?.tag, leftOut]).toEqual([40, 'p', 6]);
  expect(anchor?.zone).toEqual({ x: 10, y: 20, w: 100, h: 50, width: 800 });
  expect(pageAnchorLabel(anchor, words, leftOut)).toBe('<p> +39 · 6 left out');
  expect(pageAnchorFromPick({ ...pick, elements: [] })).toEqual({ anchor: null, leftOut: 0 });
});

test.each([
  [60, `“${'a'.repeat(60)}”`],
  [61, `“${'a'.repeat(59)}…”`],
])('a quote of %i letters is named %s', (length, label) => {
  const { anchor } = pageAnchorFromPick({
    elements: [element()],
    zone: null,
    pageWidth: 0,
    path: 'index.html',
    quote: 'a'.repeat(length),
  });
  expect(pageAnchorLabel(anchor, words)).toBe(label);
});

test.each([
  ['https://a.example/shop/a%20b.html', 'shop/a b.html', null],
  ['https://b.example/index.html', null, 'elsewhere'],
  ['https://a.example/', null, 'elsewhere'],
  ['https://a.example/other.html', null, 'not_in_this_artefact'],
  [undefined, null, 'no_source'],
])('an element from %s stands in %s', (source, file, without) => {
  const files = ['./shop/a b.html', 'index.html'];
  const [found] = elementFilesOf([element({ source })], files, 'https://a.example');
  expect(found).toMatchObject({ file, without });
});

test('an anchor is where its element is, on its own page alone', () => {
  const context = { kind: 'artifact', entry: 'index.html' } as const;
  const { anchor } = pageAnchorFromPick({
    elements: [element()],
    zone: null,
    pageWidth: 0,
    path: 'index.html',
  });
  if (!anchor) throw new Error('no anchor');
  const size = { width: 400, height: 60 };
  const placed = (path: string, found?: FrameElement) =>
    anchorStateOf(anchor, { path, element: found }, size, context);
  expect(placed('/', element())).toEqual({ rect: box, visible: true });
  expect(placed('/', element({ y: 60 }))).toMatchObject({ visible: false });
  expect(placed('/about.html', element())).toMatchObject({ visible: false });
  expect(placed('/', element({ tag: 'h1' }))).toEqual({ orphan: true });
  expect(projectAnchorBox(placed('/', element()), { x: 5, y: 0 }, { x: 0, y: 10 }, size)).toEqual({
    ...box,
    x: 15,
    y: 10,
  });
  expect(pagePathOf('/', { kind: 'site' })).toBe('/index.html');
  expect(pagePathOf('about:blank', context)).toBeNull();
});
