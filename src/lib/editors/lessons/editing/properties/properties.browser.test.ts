import { EditorState } from '@tiptap/pm/state';
import { EditorView } from '@tiptap/pm/view';
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { keepNodeIds } from '../document/nodeIds.ts';
import { blockControls } from '../gutter/blockControls.ts';
import { lessonTexts, lessonWords } from '../texts/lessonWords.ts';
import { loadProperties } from './loadProperties.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

/** A lesson with a paragraph, and the properties of what stands below it. */
async function open(block: object) {
  const blocks = [{ type: 'paragraph', props: { text: 'a' } }, block];
  const plugins = [blockControls({ words: lessonWords(), onProperties: () => {} }), keepNodeIds];
  const doc = flowToEditorDoc({ sections: [{ id: 's', blocks }] });
  const view = new EditorView(document.createElement('div'), {
    state: EditorState.create({ doc, plugins }),
  });
  onTestFinished(() => view.destroy());
  view.dispatch(view.state.tr.insertText('!', 2));
  await render(await loadProperties(), {
    view,
    place: 5,
    uploadImage: async () => ({ key: 'media/a.png' }),
    addressOf: () => undefined,
  });
  return { view, said: () => editorDocToSections(view.state.doc)[0]?.blocks[1] };
}

const choose = (name: string, value: string) =>
  page.getByRole('combobox', { name, exact: true }).selectOptions(value);
const write = (name: string, text: string) =>
  page.getByRole('textbox', { name, exact: true }).fill(text);
const preview = page.getByRole('group', { name: 'Preview of the block' });

test('properties follow their block, whatever is written before it, and show what they change', async () => {
  const { view, said } = await open({
    type: 'callout',
    props: { kind: 'info', body: 'b', own: 1 },
  });
  view.dispatch(view.state.tr.insertText('more words ', 2));
  await choose('Kind', 'Warning');
  await choose('Form', 'Framed');
  await write('Title', 'Mind');
  const callout = {
    type: 'callout',
    variant: 'bordered',
    props: { kind: 'warning', body: 'b', own: 1, title: 'Mind' },
  };
  expect(editorDocToSections(view.state.doc)[0]?.blocks).toContainEqual(callout);
  expect(said()).toEqual(callout);
  await expect.element(preview.getByText('Mind')).toBeVisible();
  view.dispatch(view.state.tr.delete(16, 19));
  await expect.element(page.getByText('This block is gone.')).toBeVisible();
});

test('a quiz has its rules, as people say them', async () => {
  const { said } = await open({ type: 'quiz', props: { title: 'Rivers', questions: [] } });
  const passed = page.getByRole('spinbutton', { name: 'Passed from, in per cent' });
  await expect.element(passed).toHaveValue(70);
  await passed.fill('57');
  await page.getByRole('spinbutton', { name: 'Number of attempts' }).fill('2');
  await page.getByRole('switch', { name: 'Shuffle the answers' }).click();
  await choose('Place in the course', 'Before learning');
  await write('If the quiz is passed', 'Well done');
  expect(said()?.props).toEqual({
    title: 'Rivers',
    questions: [],
    passingScore: 0.57,
    maxAttempts: 2,
    shuffleOptions: false,
    role: 'pretest',
    feedbackPass: 'Well done',
  });
  await passed.fill('');
  await userEvent.tab();
  await expect.element(passed).toHaveValue(70);
});

test('quotes to leaf through are written where their form is chosen', async () => {
  const { said } = await open({ type: 'quote', props: { text: 'b' } });
  await write('Who said it', 'Ada');
  await choose('Form', 'To leaf through');
  await page.getByRole('button', { name: 'Add a quote' }).click();
  await userEvent.keyboard('It runs{Tab}Ben');
  expect(said()).toEqual({
    type: 'quote',
    variant: 'd',
    props: { text: 'b', author: 'Ada', quotes: [{ text: 'It runs', author: 'Ben' }] },
  });
  await expect.element(preview.getByText('It runs')).toBeVisible();
});
