import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { sourceOfKind } from '@dovrane/engines/lessons/panel/diagramKinds.ts';
import type { Node } from '@tiptap/pm/model';
import { blockNode } from '../document/lessonDocument.ts';
import { lessonSchema } from '../document/schema.ts';
import type { PlainLessonWord } from '../texts/lessonWords.ts';

type NameIn<Group extends string> = PlainLessonWord extends infer Word
  ? Word extends `${Group}.${infer Name}`
    ? Name
    : never
  : never;

type KindKey = NameIn<'blocks'> & NameIn<'blockHints'>;
type Group = NameIn<'groups'>;

export interface BlockKind {
  key: KindKey;
  /** How files call it, where that is not the key. */
  type?: string;
  group: Group;
  /** Among those of `EditorIcon`. */
  ico: string;
  /** What one can type in its place at the beginning of a line. */
  typed?: string;
  make: () => Node;
}

const { nodes } = lessonSchema;

/** `begin` is what a new one holds, so that one sees where to write. */
const piece =
  (group: Group) =>
  (key: KindKey, ico: string, begin: () => Stored = () => ({})): BlockKind => ({
    key,
    group,
    ico,
    make: () => blockNode({ type: key, props: begin() }),
  });

/** That many things of a kind, still without words. */
const empty =
  (name: string, count: number, item: Stored = { text: '' }) =>
  (): Stored => ({ [name]: Array.from({ length: count }, () => ({ ...item })) });

const words = piece('text');
const media = piece('media');
const exercise = piece('exercise');
const data = piece('data');
const structure = piece('structure');

/** What people can put into a lesson, in the order in which it is offered. */
export const BLOCK_KINDS: readonly BlockKind[] = [
  { key: 'paragraph', group: 'text', ico: 'pilcrow', make: () => nodes.paragraph.create() },
  {
    key: 'heading',
    group: 'text',
    ico: 'heading-2',
    typed: '#',
    make: () => nodes.heading.create({ level: 2, variant: 'h2' }),
  },
  {
    key: 'subheading',
    type: 'heading',
    group: 'text',
    ico: 'heading-3',
    typed: '##',
    make: () => nodes.heading.create({ level: 3, variant: 'h3' }),
  },
  words('list', 'list', empty('items', 1)),
  { key: 'quote', group: 'text', ico: 'quote', typed: '>', make: () => nodes.quote.create() },
  { key: 'callout', group: 'text', ico: 'info', make: () => nodes.callout.create() },
  words('note', 'sticky-note'),
  words('statement', 'megaphone'),
  words('two_column', 'columns-2'),
  {
    key: 'code_snippet',
    group: 'text',
    ico: 'code',
    typed: '```',
    make: () => nodes.code_block.create(),
  },
  words('references', 'book-marked', empty('sources', 1, { title: '' })),

  media('image', 'image'),
  media('image_text', 'newspaper'),
  media('gallery_grid', 'images', empty('images', 2, { caption: '' })),
  media('carousel', 'gallery-horizontal', empty('slides', 2, { caption: '' })),
  media('before_after', 'square-split-horizontal'),
  media('video', 'film'),
  media('audio', 'volume-2'),
  media('embed', 'globe'),
  media('attachment', 'paperclip'),
  media('banner', 'panel-top'),
  media('hero_cover', 'presentation'),

  exercise('mcq', 'circle-check', empty('options', 3)),
  exercise('multiple_response', 'list-checks', empty('options', 3)),
  exercise('quiz', 'clipboard-check', () => ({
    questions: [{ question: '', ...empty('options', 3)() }],
  })),
  exercise('fill_blank', 'text-cursor-input'),
  exercise('matching', 'link-2', empty('pairs', 3, { left: '', right: '' })),
  exercise('sorting', 'list-ordered', empty('items', 3)),
  exercise('labeled_graphic', 'map-pin'),
  exercise('scenario', 'split', () => ({ scenes: [{ scene: '', ...empty('choices', 2)() }] })),
  exercise('flashcard_grid', 'layout-grid', empty('cards', 2, { front: '', back: '' })),
  exercise('flashcard_stack', 'layers', empty('cards', 2, { front: '', back: '' })),
  exercise('survey', 'message-circle', empty('options', 3)),
  exercise('reflection_prompt', 'lightbulb'),

  data('table', 'table', () => ({ headers: ['', ''], rows: [['', '']] })),
  data('chart', 'chart-column', () => ({
    cats: ['', '', ''],
    series: [{ name: '', vals: ['', '', ''] }],
  })),
  data('comparison_matrix', 'scale', () => ({
    columns: ['', ''],
    rows: [{ label: '', ...empty('cells', 2, { status: '', text: '' })() }],
  })),
  data('key_figure', 'hash', empty('items', 1, { value: '', label: '' })),
  data('mermaid_diagram', 'workflow', () => ({
    kind: 'flowchart',
    source: sourceOfKind('flowchart', ''),
  })),
  data('process', 'footprints', empty('steps', 3, { title: '', description: '' })),
  data('timeline', 'calendar-days', empty('events', 2, { date: '', title: '' })),

  structure('accordion', 'chevrons-up-down', empty('items', 2, { title: '', content: '' })),
  structure('tabs', 'notebook-tabs', empty('tabs', 2, { label: '', content: '' })),
  structure('button', 'mouse-pointer-click'),
  structure('button_stack', 'rows-3', empty('buttons', 2)),
  structure('continue', 'arrow-right'),
  structure('section_divider', 'separator-horizontal'),
  structure('divider', 'minus'),
  structure('spacer', 'move-vertical'),
  structure('progress_marker', 'flag', empty('segments', 3, { label: '', status: 'upcoming' })),
  structure('xapi_event', 'satellite-dish'),
];
