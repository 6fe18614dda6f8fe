import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { EditorView } from '@tiptap/pm/view';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { placeholderOf, slashEntries } from '../blocks/offeredBlocks.ts';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { sectionKeys } from '../heads/sectionKeys.ts';
import { sectionView } from '../heads/sectionView.ts';
import { lessonTexts, lessonWords } from '../texts/lessonWords.ts';
import { createFlowEditorView } from '../surface/createFlowEditorView.ts';
import { blockControls, type ControlOptions } from './blockControls.ts';
import { dropTargetAt } from './dropTargetAt.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

/** Two sections, whose blocks are named by their words. */
function open(options: Partial<ControlOptions> = {}): EditorView {
  const area = document.createElement('div');
  area.style.cssText = 'margin: 0 10rem';
  document.body.append(area);
  const words = lessonWords();
  const text = (words: string) => ({ type: 'paragraph', props: { text: words } });
  const sections = [
    { id: 's1', title: 'First', blocks: [text('a'), text('b'), { type: 'divider' }] },
    { id: 's2', title: 'Second', blocks: [text('c')] },
  ];
  const view = createFlowEditorView(area, flowToEditorDoc({ sections }), {
    context: {
      addressOf: () => undefined,
      nothing: () => '',
      upload: async () => ({ error: '' }),
      canWrite: () => false,
      isDark: () => false,
    },
    steps: { undo: () => false, redo: () => false },
    label: words('writingArea'),
    placeholderOf,
    slashEntries,
    sectionView: sectionView(words),
    controls: [blockControls({ words, onProperties: () => {}, ...options }), sectionKeys],
    onFailure: () => {},
    canWrite: () => true,
    onChange: () => {},
  });
  onTestFinished(() => {
    view.destroy();
    area.remove();
  });
  return view;
}

const shown = ({ state }: EditorView) =>
  editorDocToSections(state.doc).map((section) =>
    section.blocks.map(({ type, props }) => String(recordIn(props)['text'] ?? type)).join(' '),
  );

const control = (name: string) => page.getByRole('button', { name, exact: true });
const blockOf = (words: string) => page.getByText(words, { exact: true }).element();

test('one set of controls serves the block of the caret, and Tab leads there and back', async () => {
  const view = open();
  await userEvent.click(blockOf('b'));
  await userEvent.keyboard('{Tab}');
  await expect.element(control('Block properties')).toHaveFocus();
  await userEvent.keyboard('{ArrowRight}{Enter}');
  expect(shown(view)).toEqual(['b a divider', 'c']);
  expect(view.hasFocus()).toBe(true);
  await userEvent.keyboard('{Tab}{Escape}!');
  expect(shown(view)).toEqual(['b! a divider', 'c']);
  expect(document.querySelectorAll('.fe-gutter-left')).toHaveLength(1);
});

test('under the pointer a block is copied, deleted, and gets another one below', async () => {
  const view = open();
  await userEvent.hover(blockOf('a'));
  await control('More actions').click();
  await page.getByRole('menuitem', { name: 'Duplicate' }).click();
  expect(shown(view)).toEqual(['a a b divider', 'c']);
  await userEvent.hover(blockOf('c'));
  await control('More actions').click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  expect(shown(view)).toEqual(['a a b divider', '']);
  await userEvent.hover(blockOf('b'));
  await control('Add a block').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Quote' }).click();
  await userEvent.keyboard('q');
  expect(shown(view)).toEqual(['a a b q divider', '']);
});

test('with a library at hand, the button opens that', async () => {
  const onLibrary = vi.fn();
  open({ onLibrary });
  await userEvent.hover(blockOf('b'));
  await control('Add a block').click();
  expect(onLibrary).toHaveBeenCalledExactlyOnceWith(4);
});

test('a dragged block lands by the one at whose height it is let go', async () => {
  const view = open();
  const box = blockOf('b').getBoundingClientRect();
  const middle = (box.top + box.bottom) / 2;
  expect(dropTargetAt(view, -1000)).toEqual({ start: 1, after: false });
  expect(dropTargetAt(view, middle)).toEqual({ start: 4, after: false });
  expect(dropTargetAt(view, middle + 1)).toEqual({ start: 4, after: true });
  expect(dropTargetAt(view, 10_000)).toMatchObject({ after: true });

  await userEvent.hover(blockOf('c'));
  const grip = page.getByRole('img', { name: 'Move the block' }).element();
  const drag = (type: string, target: Element, clientY: number) =>
    target.dispatchEvent(
      new DragEvent(type, {
        bubbles: true,
        cancelable: true,
        clientX: box.left,
        clientY,
        dataTransfer: new DataTransfer(),
      }),
    );
  drag('dragstart', grip, 0);
  drag('dragover', blockOf('b'), middle);
  expect(blockOf('b').classList).toContain('drop-before');
  drag('drop', blockOf('b'), middle);
  expect(shown(view)).toEqual(['a c b divider', '']);
  expect(document.querySelector('.drop-before')).toBeNull();
});

test('the arrows lead through the heads of sections, where one writes as in the text', async () => {
  const view = open();
  await userEvent.click(blockOf('c'));
  await userEvent.keyboard('{ArrowUp}Part two{ArrowUp}{End}!{Enter}x');
  const { title, subtitle } = view.state.doc.child(1).attrs;
  expect([title, subtitle]).toEqual(['Second!', 'Part two']);
  expect(shown(view)).toEqual(['a b divider', 'xc']);

  await page.getByRole('button', { name: 'Actions for the section' }).last().click();
  await page.getByRole('menuitem', { name: 'Move up' }).click();
  expect(shown(view)).toEqual(['xc', 'a b divider']);
  await page.getByRole('button', { name: 'Actions for the section' }).last().click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  expect(shown(view)).toEqual(['xc']);
});
