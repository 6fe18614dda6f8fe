import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import { createFlowEditorView } from './createFlowEditorView.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('who selects all in a field of a block, and types, changes that field and no other text', async () => {
  const area = document.body.appendChild(document.createElement('div'));
  const blocks = [
    { type: 'paragraph', props: { text: 'Before' } },
    { type: 'two_column', props: { left: 'Left', right: 'Right' } },
    { type: 'paragraph', props: { text: 'After' } },
  ];
  const view = createFlowEditorView(area, flowToEditorDoc({ sections: [{ id: 's', blocks }] }), {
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
    slashEntries: () => [],
    onFailure: () => {},
    canWrite: () => true,
    onChange: () => {},
  });
  onTestFinished(() => {
    view.destroy();
    area.remove();
  });
  await expect.poll(() => area.querySelectorAll('[data-field]').length).toBe(2);
  const [field] = area.querySelectorAll('[data-field]');
  if (!field) throw new Error('Nothing to write in');
  await userEvent.click(field);
  await userEvent.keyboard('{Control>}a{/Control}New');
  const [section] = editorDocToSections(view.state.doc);
  expect(section?.blocks.map(({ props }) => recordIn(props))).toEqual([
    { text: 'Before' },
    { left: 'New', right: 'Right' },
    { text: 'After' },
  ]);
});
