import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { slashEntries } from '../blocks/offeredBlocks.ts';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import { createFlowEditorView } from './createFlowEditorView.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('a block with an editor is begun, left, entered again and followed by text, all by keyboard', async () => {
  const area = document.body.appendChild(document.createElement('div'));
  const view = createFlowEditorView(area, flowToEditorDoc({}), {
    context: {
      addressOf: () => undefined,
      nothing: () => '',
      upload: async () => ({ error: '' }),
      canWrite: () => true,
      isDark: () => false,
    },
    steps: { undo: () => false, redo: () => false },
    label: 'Text',
    placeholderOf: () => undefined,
    slashEntries,
    onFailure: () => {},
    canWrite: () => true,
    onChange: () => {},
  });
  onTestFinished(() => {
    view.destroy();
    area.remove();
  });
  const isWriting = () => document.activeElement?.matches('[data-field]');
  view.focus();
  await userEvent.keyboard('/two{Enter}');
  await expect.poll(isWriting).toBe(true);
  await userEvent.keyboard('Left{Tab}Right{Escape}');
  expect(isWriting()).toBe(false);
  await userEvent.keyboard('{Enter}');
  await expect.poll(isWriting).toBe(true);
  await userEvent.keyboard('{End}!{Escape}{Control>}{Enter}{/Control}Below');
  expect(editorDocToSections(view.state.doc)[0]?.blocks).toEqual([
    { type: 'two_column', props: { left: 'Left!', right: 'Right' } },
    { type: 'paragraph', props: { text: 'Below' } },
  ]);
});
