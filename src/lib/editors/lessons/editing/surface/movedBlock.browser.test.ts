import { withBlockId } from '@dovrane/engines/lessons/together/flow.ts';
import { NodeSelection } from '@tiptap/pm/state';
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { flowToEditorDoc } from '../document/lessonDocument.ts';
import { lessonTexts } from '../texts/lessonWords.ts';
import { moveBlock } from '../view/blockCommands.ts';
import { createFlowEditorView } from './createFlowEditorView.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

const text = (words: string) => ({ type: 'paragraph', props: { text: words } });

test.each<[string, -1 | 1, number]>([
  ['within its section', 1, 0],
  ['into the section before', -1, 1],
  ['into the next section', 1, 2],
])('a film that is on its way arrives though its block moves %s', async (_, step, begin) => {
  const area = document.body.appendChild(document.createElement('div'));
  const film = { type: 'video', props: {} };
  const sections = [
    [film, text('One')],
    [film, text('Two')],
    [text('Three'), film],
    [text('Four')],
  ].map((blocks, at) => ({
    id: `s${at}`,
    blocks: blocks.map((block, place) => withBlockId({ ...block }, `b${at}${place}`)),
  }));
  const arrived = Promise.withResolvers<{ key: string }>();
  const view = createFlowEditorView(area, flowToEditorDoc({ sections }), {
    context: {
      addressOf: () => undefined,
      nothing: () => '',
      upload: () => arrived.promise,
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
  await expect.poll(() => area.querySelectorAll('input[type=file]').length).toBe(3);
  const input = area.querySelectorAll('input[type=file]')[begin];
  if (!input) throw new Error('Nothing can be chosen');
  await userEvent.upload(input, new File(['a'], 'a.mp4', { type: 'video/mp4' }));

  const films: number[] = [];
  view.state.doc.descendants((node, place) => {
    if (node.attrs['blockType'] === 'video') films.push(place);
  });
  const place = films[begin] ?? 0;
  const id = view.state.doc.nodeAt(place)?.attrs['nodeId'];
  view.dispatch(view.state.tr.setSelection(NodeSelection.create(view.state.doc, place)));
  moveBlock(step)(view.state, view.dispatch);
  expect(view.state.doc.nodeAt(place)?.attrs['nodeId']).not.toBe(id);
  expect(area.querySelectorAll('[aria-busy=true]')).toHaveLength(1);

  arrived.resolve({ key: 'media/a.mp4' });
  const filled = () =>
    view.state.doc.children.flatMap(({ children }) =>
      children.flatMap(({ attrs }) => (attrs['props']?.video?.value ? attrs['nodeId'] : [])),
    );
  await expect.poll(filled).toEqual([id]);
  expect(area.querySelectorAll('.be-editor')).toHaveLength(3);
});
