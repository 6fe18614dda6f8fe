import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { flowToEditorDoc } from '../document/lessonDocument.ts';
import { LiveLesson } from '../live/liveLesson.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import { createFlowEditorView } from './createFlowEditorView.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
  await loadTogether();
});

test('who takes back letters in a field of a block keeps what somebody else wrote there since', async () => {
  const area = document.body.appendChild(document.createElement('div'));
  const blocks = [{ type: 'two_column', props: { left: 'Left', right: 'Right' } }];
  const flow = { sections: [{ id: 's', blocks }] };
  const crdt = new FlowCrdt(seedLesson(flow));
  const view = createFlowEditorView(area, flowToEditorDoc(flow), {
    context: {
      addressOf: () => undefined,
      nothing: () => '',
      upload: async () => ({ error: '' }),
      canWrite: () => true,
      isDark: () => false,
    },
    steps: { undo: () => live.undo(), redo: () => live.redo() },
    label: 'Text',
    placeholderOf: () => undefined,
    slashEntries: () => [],
    onFailure: () => {},
    canWrite: () => true,
    onChange: (before, now) => live.push(before, now),
  });
  const live = new LiveLesson(crdt, view);
  onTestFinished(() => {
    live.free();
    view.destroy();
    area.remove();
  });
  await expect.poll(() => area.querySelectorAll('[data-field]').length).toBe(2);
  const [field] = area.querySelectorAll<HTMLElement>('[data-field]');
  if (!field) throw new Error('Nothing to write in');
  await userEvent.click(field);
  await userEvent.keyboard('{End} mine');

  const other = new FlowCrdt(seedLesson(flow));
  const begun = other.document.version();
  other.updateBlockProps('s', 0, { left: 'Her Left' });
  crdt.document.take(...other.document.piecesSince(begun));

  await userEvent.keyboard('{Control>}z{/Control}');
  await expect.element(field).toHaveTextContent('Her Left');
  await userEvent.keyboard('!{Control>}{Shift>}z{/Shift}{/Control}');
  expect(crdt.flow.sections[0]?.blocks[0]?.props).toEqual({ left: 'Her Left!', right: 'Right' });
  await expect.element(field).toHaveFocus();
});
