import { EditorState } from '@tiptap/pm/state';
import { EditorView } from '@tiptap/pm/view';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { blockControls } from '../gutter/blockControls.ts';
import { lessonTexts, lessonWords } from '../texts/lessonWords.ts';
import { keepNodeIds } from '../document/nodeIds.ts';
import BlockProperties from './BlockProperties.svelte';
import LessonSettings from './LessonSettings.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(lessonTexts);
});

test('each setting tells what it changes, and a picture is stored first', async () => {
  const onMeta = vi.fn();
  const uploadImage = vi
    .fn()
    .mockResolvedValueOnce({ error: 'Too large' })
    .mockResolvedValue({ key: 'media/a.png' });
  const props = { onMeta, uploadImage, addressOf: () => undefined };
  const { container, rerender } = await render(LessonSettings, {
    ...props,
    meta: { title: 'Seas', coverToc: '1' },
  });
  const last = () => onMeta.mock.lastCall?.[1];
  await page.getByRole('switch', { name: 'Sections below the cover' }).click();
  expect(onMeta).toHaveBeenLastCalledWith({ title: 'Seas', coverToc: '' }, { coverToc: '' });
  await page.getByRole('button', { name: 'Nature' }).click();
  expect(last()).toEqual({ theme: 'nature', palette: '' });
  await page.getByText('High', { exact: true }).click();
  expect(last()).toEqual({ coverHeight: 'l' });

  const file = container.querySelector('input[type=file]');
  if (!file) throw new Error('No field for a picture');
  await userEvent.upload(file, new File(['a'], 'a.png', { type: 'image/png' }));
  await expect.element(page.getByRole('alert')).toHaveTextContent('Too large');
  await userEvent.upload(file, new File(['a'], 'a.png', { type: 'image/png' }));
  await vi.waitFor(() => expect(last()).toHaveProperty('cover'));
  expect(JSON.parse(last().cover)).toEqual({ mode: 'asset', value: 'media/a.png', alt: '' });
  await rerender({ meta: last() });
  await page.getByRole('textbox', { name: 'What the picture shows' }).fill('The sea');
  expect(JSON.parse(last().cover)).toMatchObject({ value: 'media/a.png', alt: 'The sea' });
});

test('properties follow their block, whatever is written before it', async () => {
  const area = document.createElement('div');
  const blocks = [
    { type: 'paragraph', props: { text: 'a' } },
    { type: 'callout', props: { kind: 'info', body: 'b', own: 1 } },
  ];
  const words = lessonWords();
  const plugins = [blockControls({ words, onProperties: () => {} }), keepNodeIds];
  const doc = flowToEditorDoc({ sections: [{ id: 's', blocks }] });
  const view = new EditorView(area, { state: EditorState.create({ doc, plugins }) });
  onTestFinished(() => view.destroy());
  view.dispatch(view.state.tr.insertText('!', 2));
  const callout = () =>
    editorDocToSections(view.state.doc)[0]?.blocks.find(({ type }) => type === 'callout');

  await render(BlockProperties, { view, place: 5 });
  view.dispatch(view.state.tr.insertText('more words ', 2));
  await page.getByRole('combobox', { name: 'Kind' }).selectOptions('Warning');
  await page.getByRole('combobox', { name: 'Form' }).selectOptions('Framed');
  await page.getByRole('textbox', { name: 'Title of the callout' }).fill('Mind');
  expect(callout()).toEqual({
    type: 'callout',
    variant: 'bordered',
    props: { kind: 'warning', body: 'b', own: 1, title: 'Mind' },
  });
  view.dispatch(view.state.tr.delete(16, 19));
  await expect.element(page.getByText('This block is gone.')).toBeVisible();
});
