import '@dovrane/ui/styles.css';
import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import type { NoteRecord, PictureRecord } from '@dovrane/engines/document/records.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import DocumentEditor from '../DocumentEditor.svelte';

const library = vi.hoisted(() => ({ gate: Promise.resolve() }));
vi.mock(import('@dovrane/engines/together/loroInPage.ts'), async (original) => {
  const { loadTogether } = await original();
  return { loadTogether: () => library.gate.then(loadTogether) };
});

/** What brings the caret. */
const code = vi.hoisted(() => ({ gate: Promise.resolve() }));
vi.mock(import('../untilLoaded.ts'), async (original) => {
  const { untilLoaded } = await original();
  return { untilLoaded: (...asked) => code.gate.then(() => untilLoaded(...asked)) };
});

beforeAll(() => speak('en'));

const size = document.createElement('style');
size.textContent = '.whole { width: 900px; height: 600px }';
document.head.append(size);

const p = (text: string) => `<w:p><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
const cell = (text: string) => `<w:tc>${p(text)}</w:tc>`;

async function open(body: string, layout: 'page' | 'pages' = 'pages') {
  const controllers: CaretController[] = [];
  const onEdit = vi.fn();
  const { rerender } = await render(DocumentEditor, {
    bytes: documentOf(body),
    editable: true,
    layout,
    onEdit,
    onReady: (ready: CaretController | null) => void (ready && controllers.push(ready)),
    class: 'whole',
  });
  const field = page.getByRole('textbox', { name: 'Text of the document' });
  await expect.element(field).toBeInTheDocument();
  const [caret] = controllers;
  if (!caret) throw new Error('Nothing to write with');
  const texts = () =>
    Array.from({ length: caret.crdt.blockCount() }, (_, block) => caret.crdt.paragraphText(block));
  const element = field.element();
  if (!(element instanceof HTMLTextAreaElement)) throw new Error('No field');
  element.focus();
  return { caret, field: element, texts, onEdit, rerender };
}

test('a letter is written by keys alone, and Escape leads out of it', async () => {
  const { caret, field, texts, onEdit } = await open(p('Dear Ada,') + p(''));
  await userEvent.keyboard(
    '{Control>}{End}{/Control}Thank you.{Enter}See yuo{Backspace}{Backspace}ou',
  );
  await expect.poll(texts).toEqual(['Dear Ada,', 'Thank you.', 'See you']);
  expect([field.value, field.selectionStart]).toEqual(['See you', 7]);
  await userEvent.keyboard('{ArrowUp}{Home}{Shift>}{End}{/Shift}{Control>}b{/Control}');
  expect(caret.state).toMatchObject({ block: 1, bold: true });
  expect(field.value.slice(field.selectionStart, field.selectionEnd)).toBe('Thank you.');
  expect(onEdit).toHaveBeenCalled();
  await userEvent.keyboard('{Control>}z{/Control}{Control>}z{/Control}');
  expect(caret.state.bold).toBe(false);
  await userEvent.keyboard('{Escape}{Tab}');
  expect(document.activeElement).not.toBe(field);
});

test('letters that are composed, corrected or dictated are written as they come', async () => {
  const { field, texts, caret } = await open(p('Café '));
  caret.select(0, 6, 6);
  const { send } = cdp();
  const compose = (text: string) =>
    send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  for (const text of ['に', 'にほ', 'にほん', '日本']) {
    await compose(text);
    await expect.poll(texts).toEqual([`Café ${text}`]);
  }
  await send('Input.insertText', { text: '日本' });
  await expect.poll(texts).toEqual(['Café 日本']);
  // A keyboard that completes a word puts another one in its place.
  field.setSelectionRange(0, 4);
  await expect.poll(() => caret.state.hi).toBe(5);
  await send('Input.insertText', { text: 'Thé 😀' });
  await expect.poll(texts).toEqual(['Thé 😀 日本']);
  caret.undo();
  caret.undo();
  expect(texts()).toEqual(['Café ']);
});

test('what is typed before one can write waits, and follows in its order', async () => {
  let load = () => {};
  library.gate = new Promise((resolve) => (load = resolve));
  const { texts } = await open(p('') + p('End'));
  await userEvent.keyboard('One{Enter}two');
  expect(texts()).toEqual(['', 'End']);
  load();
  await expect.poll(texts).toEqual(['One', 'two', 'End']);
  await userEvent.keyboard('!');
  expect(texts()).toEqual(['One', 'two!', 'End']);
});

test('what is typed before there is a caret stands where one has pressed', async () => {
  let load = () => {};
  code.gate = new Promise((resolve) => (load = resolve));
  let caret: CaretController | null = null;
  const onReady = (ready: CaretController | null) => void (caret = ready);
  const bytes = documentOf(p('Dear Ada,') + p('Thank'));
  await render(DocumentEditor, { bytes, editable: true, onReady, class: 'whole' });
  await expect.poll(() => document.querySelector('[data-sheet] canvas')).not.toBeNull();
  await userEvent.click(page.getByRole('region'), { position: { x: 450, y: 500 } });
  await userEvent.keyboard(' you.{Enter}B');
  expect(caret).toBeNull();
  load();
  await expect.poll(() => caret).not.toBeNull();
  await userEvent.keyboard('o');
  const texts = () => [0, 1, 2].map((block) => caret?.crdt.paragraphText(block));
  await expect.poll(texts).toEqual(['Dear Ada,', 'Thank you.', 'Bo']);
});

test('Tab goes through a table and makes it longer', async () => {
  const { caret, field } = await open(
    `${p('Before')}<w:tbl><w:tr>${cell('a')}${cell('b')}</w:tr></w:tbl>${p('')}`,
  );
  caret.select(0, 0, 0);
  await userEvent.keyboard('{ArrowDown}{Tab}');
  expect(field.value).toBe('b');
  await userEvent.keyboard('{Tab}new{Shift>}{Tab}{/Shift}');
  expect(caret.state.cell).toEqual({ row: 0, col: 1, rows: 2, cols: 2 });
  expect(caret.crdt.cellText(1, 1, 0)).toBe('new');
});

test('what is cut from a page is as it was when it is pasted', async () => {
  const look = '<w:rPr><w:b/><w:color w:val="C00000"/><w:sz w:val="40"/></w:rPr>';
  const { caret, field, texts } = await open(
    `${p('First')}<w:p><w:pPr><w:jc w:val="center"/></w:pPr><w:r>${look}<w:t xml:space="preserve">Big  red </w:t></w:r></w:p>` +
      `${p('')}${p('Bread')}${p('Cheese')}<w:tbl><w:tr>${cell('a')}${cell('b')}</w:tr></w:tbl>${p('Last')}`,
  );
  await expect.poll(() => caret.crdt.changes).toBeDefined();
  caret.select(3, 0, 0);
  caret.extendTo({ block: 4, byte: 6 });
  caret.run((commands) => commands.editorApplyList('number'), true);
  const shown = () =>
    texts().map((text, block) => {
      const { crdt } = caret;
      const runs = JSON.parse(crdt.paragraphRunsJson(block));
      const glyph = JSON.parse(crdt.paragraphListJson(block) || '{}').glyph;
      const cells = [crdt.cellText(block, 0, 0), crdt.cellText(block, 0, 1)];
      return [text, crdt.paragraphAlign(block), runs, glyph, cells];
    });
  const before = shown();
  for (const [from, to] of [
    [
      { block: 0, byte: 2 },
      { block: 6, byte: 2 },
    ],
    [
      { block: 1, byte: 0 },
      { block: 5, byte: 0 },
    ],
    [
      { block: 1, byte: 0 },
      { block: 3, byte: 0 },
    ],
  ] as const) {
    caret.select(from.block, from.byte, from.byte);
    caret.extendTo(to);
    const clipboardData = new DataTransfer();
    const send = (type: string) =>
      field.dispatchEvent(new ClipboardEvent(type, { clipboardData, cancelable: true }));
    send('cut');
    expect(texts().length).toBeLessThan(before.length);
    send('paste');
    expect(shown()).toEqual(before);
  }
});

test('pictures are pasted and dropped into paragraphs of their own, and what is cut with one or with a note has it again', async () => {
  const { caret, field, texts } = await open(p('First part') + p('Last'));
  await expect.poll(() => caret.crdt.changes).toBeDefined();
  const canvas = new OffscreenCanvas(300, 200);
  canvas.getContext('2d')?.fillRect(0, 0, 300, 200);
  const picture = new File([await canvas.convertToBlob()], 'black.png', { type: 'image/png' });
  const transfer = (file?: File) => {
    const data = new DataTransfer();
    if (file) data.items.add(file);
    return data;
  };
  const send = (type: string, clipboardData = transfer()) => {
    field.dispatchEvent(new ClipboardEvent(type, { clipboardData, cancelable: true }));
    return clipboardData;
  };
  const shown = () =>
    texts().map((text, block) => {
      const images: PictureRecord[] = JSON.parse(caret.crdt.paragraphImagesJson(block));
      return [text, ...images.map(({ off, w, h }) => [off, w, h].join())];
    });
  const notes = () => {
    const all: NoteRecord[] = JSON.parse(caret.crdt.footnotesJson());
    return all.map(({ block, off, text }) => [block, off, text]);
  };

  caret.select(0, 5, 5);
  send('paste', transfer(picture));
  await expect.poll(shown).toEqual([['First'], ['', '0,300,200'], [' part'], ['Last']]);
  const sheet = document.querySelector('.whole [data-sheet]');
  sheet?.dispatchEvent(
    new DragEvent('drop', { dataTransfer: transfer(picture), bubbles: true, cancelable: true }),
  );
  await expect.poll(() => shown().length).toBe(5);
  caret.undo();
  await expect.poll(() => shown().length).toBe(4);
  caret.select(3, 4, 4);
  const svg =
    '<svg xmlns="http://www.w3.org/2000/svg" width="60" height="30"><path d="M0 0h9v9z"/></svg>';
  send('paste', transfer(new File([svg], 'sign.svg', { type: 'image/svg+xml' })));
  await expect.poll(() => shown()[4]).toEqual(['', '0,60,30']);
  caret.undo();
  // It is painted, not only its frame.
  const ink = () => {
    const page = document.querySelector<HTMLCanvasElement>('.whole canvas');
    const { data = [] } = page?.getContext('2d')?.getImageData(0, 0, page.width, page.height) ?? {};
    return data.filter((value, at) => at % 4 === 0 && value < 20).length;
  };
  await expect.poll(ink).toBeGreaterThan(20_000);

  caret.select(3, 2, 2);
  caret.insertFootnote();
  caret.writeNote('Note well');
  caret.closeNote();
  const before = [shown(), notes()];
  expect(before[1]).toEqual([[3, 2, 'Note well']]);
  for (const [from, to] of [
    [
      { block: 0, byte: 2 },
      { block: 3, byte: 4 },
    ],
    [
      { block: 1, byte: 0 },
      { block: 3, byte: 3 },
    ],
    [
      { block: 3, byte: 1 },
      { block: 3, byte: 4 },
    ],
  ] as const) {
    caret.select(from.block, from.byte, from.byte);
    caret.extendTo(to);
    const clipboard = send('cut');
    expect([shown().flat().length, notes()]).not.toEqual([before[0]?.flat().length, before[1]]);
    expect(notes()).toEqual([]);
    send('paste', clipboard);
    expect([shown(), notes()]).toEqual(before);
  }
  // Where a picture stands alone, either key takes it away.
  caret.select(1, 0, 0);
  caret.backspace();
  expect(shown()[1]).toEqual(['']);
});

test('a tap sets the caret, and a finger that is held chooses a word, from whose ends one goes on', async () => {
  const { caret } = await open(p('Some words to touch') + p('and more'));
  caret.select(0, 0, 0);
  const canvas = document.querySelector('.whole canvas');
  const at = caret.view.caretAt(0, 7);
  if (!canvas || !at) throw new Error('No page');
  const { left, top, width } = canvas.getBoundingClientRect();
  const scale = width / caret.view.pageWidthAt(0);
  const touch = (type: string, by = 0, on: Element = canvas, down = 4) =>
    on.dispatchEvent(
      new PointerEvent(type, {
        pointerType: 'touch',
        clientX: left + (at.x + by) * scale,
        clientY: top + (at.y + down) * scale,
        bubbles: true,
      }),
    );
  for (const type of ['pointerdown', 'pointerup', 'click']) touch(type);
  expect([caret.state.lo, caret.state.hi]).toEqual([7, 7]);
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {});
  touch('pointerdown');
  await expect.poll(() => [caret.state.lo, caret.state.hi]).toEqual([5, 10]);
  touch('pointermove', 500);
  expect([caret.state.lo, caret.state.hi]).toEqual([5, 19]);
  // The word stays chosen on whichever side one goes on.
  touch('pointermove', -500);
  for (const type of ['pointerup', 'click']) touch(type);
  expect([caret.state.lo, caret.state.hi]).toEqual([10, 0]);

  const end = page.getByRole('toolbar', { name: 'Selected text' });
  await expect.element(end).toBeVisible();
  const handle = document.querySelector('[data-selection-end="end"]');
  if (!handle) throw new Error('Nothing to draw it on by');
  touch('pointerdown', 0, handle);
  touch('pointermove', 500, handle, 4 + at.h);
  touch('pointerup', 500, handle);
  expect(caret.state.span).toEqual({ startBlock: 0, lo: 0, endBlock: 1, hi: 8 });
  await page.getByRole('button', { name: 'Cut' }).click();
  await expect.poll(() => caret.crdt.blockCount()).toBe(1);
  expect(caret.crdt.paragraphText(0)).toBe('');
  await expect.element(end).not.toBeInTheDocument();
});

test('whoever only reads chooses by a finger too, from the first time on', async () => {
  const bytes = documentOf(p('Some words to read'));
  const found = vi.fn<(caret: CaretController | null) => void>();
  await render(DocumentEditor, { bytes, onReady: found, class: 'whole' });
  const canvasOf = () => document.querySelector<HTMLCanvasElement>('.whole canvas');
  await expect.poll(() => canvasOf()?.width).toBeGreaterThan(300);
  const { left = 0, top = 0 } = canvasOf()?.getBoundingClientRect() ?? {};
  const at = { pointerType: 'touch', clientX: left + 25, clientY: top + 5, bubbles: true };
  canvasOf()?.dispatchEvent(new PointerEvent('pointerdown', at));
  await expect.element(page.getByRole('button', { name: 'Copy' })).toBeVisible();
  for (const type of ['pointerup', 'click']) canvasOf()?.dispatchEvent(new PointerEvent(type, at));
  expect(found.mock.lastCall?.[0]?.state.span).toMatchObject({ lo: 0, hi: 4 });
});

test('words are found and replaced, where that is possible', async () => {
  const { texts, field } = await open(p('A cat and a Cat') + p('concatenate'));
  await userEvent.keyboard('{Control>}h{/Control}');
  await page.getByRole('searchbox', { name: 'Find' }).fill('cat');
  await expect.element(page.getByText('1 of 3')).toBeVisible();
  await page.getByRole('button', { name: 'Whole word' }).click();
  await expect.element(page.getByText('1 of 2')).toBeVisible();
  await page.getByRole('textbox', { name: 'Replace with' }).fill('dog');
  await page.getByRole('button', { name: 'Replace', exact: true }).click();
  expect(texts()[0]).toBe('A dog and a Cat');
  await page.getByRole('button', { name: 'Replace all' }).click();
  expect(texts()).toEqual(['A dog and a dog', 'concatenate']);
  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(field);
});

test('in another view one goes on where one was', async () => {
  const { texts, rerender, caret } = await open(p('Text'), 'page');
  caret.select(0, 4, 4);
  await userEvent.keyboard('s');
  await rerender({ layout: 'pages' });
  await userEvent.keyboard(' and more');
  await expect.poll(texts).toEqual(['Texts and more']);
});

test('the ruler moves indents and margins by keys', async () => {
  const { caret } = await open(p('Text'), 'page');
  caret.select(0, 0, 0);
  const left = () => caret.caretBox()?.x ?? 0;
  await expect.poll(left).toBeGreaterThan(0);
  const before = left();
  const press = async (name: string, keys: string) => {
    const handle = page.getByRole('slider', { name });
    await expect.element(handle).toBeInTheDocument();
    const element = handle.element();
    if (element instanceof HTMLElement) element.focus();
    await userEvent.keyboard(keys);
  };
  await press('Left indent', '{ArrowRight}{ArrowRight}');
  await expect.poll(left).toBeCloseTo(before + 96 / 2.54 / 2, 0);
  await press('Left margin', '{ArrowLeft}');
  await expect.poll(() => caret.view.pageMarginsAt(0).left).toBeCloseTo(96 - 96 / 2.54 / 4, 0);
});
