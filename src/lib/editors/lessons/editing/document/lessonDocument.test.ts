import { idOfBlock, withBlockId } from '@dovrane/engines/lessons/together/flow.ts';
import { Node } from '@tiptap/pm/model';
import { EditorState, type Command } from '@tiptap/pm/state';
import { expect, test } from 'vitest';
import { blockPreviewHtml } from './blockPreviewHtml.ts';
import { editorDocToSections, flowToEditorDoc } from './lessonDocument.ts';
import { lessonSchema } from './schema.ts';
import { addSection, duplicateSection } from './sections.ts';

const blocks = [
  {
    type: 'paragraph',
    props: { text: 'A *slow **old** river* and [its](/sea) {{accent:sand}}\n2 * 3', lang: 'en' },
  },
  { type: 'heading', variant: 'h3', props: { text: 'A *star*', subtitle: 'below' } },
  { type: 'heading', variant: 'h2', props: { text: '' } },
  {
    type: 'callout',
    variant: 'filled',
    props: { kind: 'warning', body: 'Mind **this**', title: 'So' },
  },
  { type: 'code_snippet', props: { language: 'ts', code: 'a\n  **b**' } },
  { type: 'divider', props: { label: 'x' } },
  { type: 'quiz', variant: 'linear', props: { questions: [{ id: 'a' }] } },
  { type: 'of_tomorrow', props: { any: { thing: 1 } } },
  { type: 'paragraph', props: { text: 'Later' }, shownAfter: { seconds: 3 } },
];
const sections = [{ id: 'one', title: 'One', kind: 'quiz', subtitle: 'Sub', part: 'A', blocks }];

test('a lesson comes back from its editor as it was', () => {
  const doc = flowToEditorDoc({ sections });
  doc.check();
  expect(editorDocToSections(doc)).toEqual(sections);
  // Also when every block was made anew, as after a paste.
  expect(editorDocToSections(Node.fromJSON(lessonSchema, doc.toJSON()))).toEqual(sections);
});

test('an empty lesson has a place to write in', () => {
  expect(editorDocToSections(flowToEditorDoc({}))).toEqual([
    { id: 's1', title: '', kind: 'content', blocks: [{ type: 'paragraph', props: { text: '' } }] },
  ]);
});

test('a block keeps its id, and what nobody touched is the same record', () => {
  const block = withBlockId({ type: 'paragraph', props: { text: '__old__ *way*' } }, 'b7');
  const doc = flowToEditorDoc({ sections: [{ id: 'a', blocks: [block] }] });
  expect(doc.firstChild?.firstChild?.attrs['nodeId']).toBe('b7');
  const [first] = editorDocToSections(doc);
  const [same] = editorDocToSections(doc);
  const [written] = first?.blocks ?? [];
  expect(written?.props).toEqual({ text: '__old__ *way*' });
  expect(written && idOfBlock(written)).toBe('b7');
  expect(same?.blocks[0]).toBe(written);
});

test('a preview shows words, and runs nothing of them', () => {
  const preview = (type: string, props: object, variant = '') =>
    blockPreviewHtml({ type, variant, props }, (missing) => `No preview: ${missing}`);
  expect(preview('list', { items: ['*a*', { text: '<b>' }] }, 'numbered')).toBe(
    '<ol><li><em>a</em></li><li>&lt;b&gt;</li></ol>',
  );
  expect(preview('table', { headers: ['*a*'], rows: [['<b>']] })).toBe(
    '<table><tr><th><em>a</em></th></tr><tr><td>&lt;b&gt;</td></tr></table>',
  );
  const source = { title: 'T', year: 2020, url: 'javascript:alert(1)' };
  expect(preview('references', { sources: [source] })).toContain(
    '<li id="source-1">1. T, 2020 — javascript:alert(1)</li>',
  );
  expect(preview('image', { image: { value: 'a".png', alt: '<x>' } })).toBe(
    '<figure><img src="a&quot;.png" alt="&lt;x&gt;"></figure>',
  );
  expect(preview('<i>', {})).toBe('<p><i>No preview: &lt;i&gt;</i></p>');
});

test('a section is added at the end, and copied behind itself', () => {
  const state = EditorState.create({ doc: flowToEditorDoc({ sections }) });
  let next = state;
  const run = (command: Command) => command(next, (change) => (next = next.apply(change)));
  expect(run(duplicateSection(1, String))).toBe(false);
  run(duplicateSection(0, (title) => `${title} (copy)`));
  run(addSection('Section 3'));
  const [first, copy, last] = editorDocToSections(next.doc);
  expect(copy).toMatchObject({ title: 'One (copy)', part: 'A', blocks: first?.blocks });
  expect(new Set([first?.id, copy?.id, last?.id]).size).toBe(3);
  expect(last).toMatchObject({ title: 'Section 3', blocks: [{ type: 'paragraph' }] });
  expect(next.selection.$from.parent.type.name).toBe('paragraph');
});
