import { setImmediate } from 'node:timers/promises';
import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { openPassage, redoRun, undoRun } from '../../together/runs.ts';
import { chance } from '../../together/samples/chance.ts';
import { link } from '../../together/samples/linked.ts';
import { listIn, recordIn, type Stored } from '../kinds/members.ts';
import { idOfBlock, withBlockId, type BlockJson, type FlowJson } from './flow.ts';
import { FlowCollabDoc } from './flowCollabDoc.ts';
import { FlowCrdt } from './flowCrdt.ts';
import { reconcileFlow } from './reconcileFlow.ts';
import { openLesson, seedLesson } from './seedLesson.ts';

beforeAll(startTogether);

const text = (words: string, type = 'paragraph'): BlockJson => ({ type, props: { text: words } });
const quiz = (...questions: string[]): BlockJson => ({
  type: 'quiz',
  props: {
    title: 'Bees',
    questions: questions.map((question, at) => ({
      id: `q${at}`,
      question,
      options: [{ text: 'Yes', correct: true }, { text: 'No' }],
    })),
  },
});
const lesson = (...blocks: BlockJson[]): Stored => ({
  title: 'Bees',
  meta: { glossary: { hive: { definition: 'A home', synonyms: ['nest'] } } },
  sections: [{ id: 's1', title: 'One', narration: { mode: 'asset', value: 'a.mp3' }, blocks }],
});

const open = (flow: Stored) => new FlowCrdt(seedLesson(flow));

/** Two people, whose pieces go to each other when `pass` is called. */
function pair(...blocks: BlockJson[]) {
  const [ada, bo] = [open(lesson(...blocks)), open(lesson(...blocks))];
  return { ada, bo, pass: link(ada.document, bo.document) };
}

const blocksOf = ({ flow }: FlowCrdt): readonly BlockJson[] =>
  flow.sections.flatMap(({ blocks }) => blocks);
const wordsOf = (crdt: FlowCrdt) =>
  blocksOf(crdt).map(({ props = {} }) => props['text'] ?? props['title']);
const expectWords = (said: readonly string[], ...all: FlowCrdt[]) => {
  for (const crdt of all) expect(wordsOf(crdt)).toEqual(said);
};
const asJson = (crdt: FlowCrdt): unknown => JSON.parse(crdt.toFlowJson());

/** An editor's own copy of the lesson, changed and handed back. */
function push(crdt: FlowCrdt, change: (sections: { blocks: Stored[] }[], flow: FlowJson) => void) {
  const { flow } = crdt;
  const sections = flow.sections.map((section) => ({ ...section, blocks: [...section.blocks] }));
  change(sections, flow);
  const doc = new FlowCollabDoc(crdt);
  reconcileFlow(doc, { ...flow, sections });
  doc.free();
}

const changed = (block: BlockJson, props: Stored): BlockJson =>
  withBlockId({ ...block, props: { ...block.props, ...props } }, idOfBlock(block) ?? '');

test('a lesson comes back as its file had it, with what no editor knows', () => {
  const blocks = [
    text('an *old* **hive**, __so__\n{{accent:or}} [a](https://a.example)'),
    text('**as it is**', 'heading'),
    {
      type: 'unknown',
      own: [1, { 'a/b~': [[], {}, null, false] }],
      props: { rows: [['a', ''], []], n: 1.5 },
    },
    { type: 'divider' },
    quiz('Do they sing?'),
  ];
  const flow = lesson(...blocks);
  const crdt = open(flow);
  expect(asJson(crdt)).toEqual(flow);
  const stored = new FlowCrdt(openLesson(crdt.toDvo()));
  expect(asJson(stored)).toEqual(flow);
  const other = new FlowCrdt();
  expect(other.fromBytes(crdt.exportUpdatesFrom(new Uint8Array([0])))).toBe(true);
  expect(asJson(other)).toEqual(flow);
  expect([other.fromBytes(new Uint8Array([1, 2])), other.fromFlowJson('{"title":""}')]).toEqual([
    false,
    false,
  ]);
  expect(open(flow).oplogVvBytes(), 'equal seeds are one document').toEqual(crdt.oplogVvBytes());
});

const words = ['bees ', '**dance** ', '*in* ', 'a\n', 'hive 😀 ', ''];

/** Anything that people do in a lesson. */
function doSomething(crdt: FlowCrdt, { below, pick }: ReturnType<typeof chance>) {
  const { sections } = crdt.flow;
  // Two may have deleted what the other one left.
  if (sections.length === 0) return crdt.appendSection({ id: 'again', blocks: [text('x')] });
  const { id, blocks } = pick(sections);
  const at = below(blocks.length + 1);
  const block = blocks[at];
  const props = block?.props ?? {};
  const letters = Array.from(String(props['text'] ?? ''));
  const said = () =>
    [...letters.slice(0, below(30)), pick(words), ...letters.slice(below(30))].join('');
  const into = pick(sections);
  switch (below(16)) {
    case 0:
      return crdt.undo();
    case 1:
      return crdt.redo();
    case 2:
      return crdt.insertBlock(id, at, below(4) ? text(pick(words)) : quiz('Why?', 'How?'));
    case 3:
      return crdt.deleteBlock(id, at);
    case 4:
      return crdt.moveBlock(id, at, into.id, below(into.blocks.length + 1));
    case 5:
      return below(4)
        ? crdt.splitTextBlock(id, at, below(20))
        : crdt.mergeTextBlockWithPrevious(id, at);
    case 6:
      return crdt.replaceBlock(id, at, {
        type: pick(['heading', 'quote', 'callout']),
        variant: 'b',
        props: { text: said(), body: 'b' },
      });
    case 7:
      if (sections.length < 5)
        return crdt.insertSection(below(3), {
          id: `s${below(99)}`,
          title: 'New',
          blocks: [text('x')],
        });
      return crdt.moveSection(below(sections.length), below(sections.length));
    case 8:
      return sections.length > 2 && crdt.deleteSection(id);
    case 9:
      return push(crdt, (all) => {
        const from = pick(all);
        const moved = from.blocks.splice(below(from.blocks.length), 1 + below(2));
        pick(all).blocks.splice(below(4), 0, ...moved, text(pick(words)));
      });
    case 12: {
      const agent = new FlowCrdt(
        openPassage(crdt.document, { key: `run ${below(9)}`, by: 'Agent', at: '' }),
      );
      agent.insertBlock(id, at, below(2) ? text(pick(words)) : quiz('An agent?'));
      agent.updateBlockProps(into.id, 0, { text: 'by an agent', title: 'by an agent' });
      agent.deleteBlock(id, below(4));
      return agent.free();
    }
    case 13:
      return (below(3) ? undoRun : redoRun)(crdt.document, `run ${below(9)}`);
    case 10:
    case 11:
      if (block?.type !== 'quiz') return crdt.updateBlockProps(id, at, { text: said() });
      return crdt.updateBlockProps(id, at, {
        title: `${String(props['title'])}${pick(words)}`,
        questions: listIn(props['questions'])
          .toReversed()
          .concat(below(3) ? [] : { question: 'New?', options: [] }),
      });
    default:
      return crdt.updateBlockProps(
        id,
        at,
        block?.type === 'quiz' ? { title: pick(words) } : { text: said() },
      );
  }
}

test('three people do whatever they like while pieces come late; all lessons and editors end equal', async () => {
  for (let round = 0; round < 60; round++) {
    // The memory of earlier rounds is given back in between.
    await setImmediate();
    const luck = chance(round);
    const start = lesson(
      text('The bees dance in their hive'),
      quiz('Do they?', 'Why?'),
      text('*Soon* they sleep'),
    );
    const people = Array.from({ length: 3 }, () => ({
      crdt: open(start),
      inbox: Array<Uint8Array>(),
    }));
    for (const person of people) {
      person.crdt.document.onPiece((piece) => {
        for (const { inbox } of people) if (inbox !== person.inbox) inbox.push(piece);
      });
    }
    for (let move = 0; move < 50; move++) {
      const { crdt, inbox } = luck.pick(people);
      doSomething(crdt, luck);
      while (inbox.length > 0 && luck.below(3))
        crdt.importUpdates(...inbox.splice(luck.below(inbox.length), 1));
    }
    for (const { crdt, inbox } of people) crdt.importUpdates(...inbox);
    const [first, ...others] = people.map(({ crdt }) => crdt.toFlowJson());
    for (const other of others) expect(other, `round ${round}`).toBe(first);
    for (const { crdt } of people) {
      const again = new FlowCrdt(openLesson(crdt.toDvo()));
      expect(again.toFlowJson(), `what was read bit by bit in round ${round}`).toBe(first);
      again.free();
      crdt.free();
    }
  }
}, 60_000);

test('two people in one quiz keep what each of them did, and undo takes only one’s own', () => {
  const { ada, bo, pass } = pair(quiz('Do they sing?', 'Do they sleep?'));
  const questions = ({ flow }: FlowCrdt) =>
    listIn(flow.sections[0]?.blocks[0]?.props?.['questions']).map(
      (one) => recordIn(one)['question'],
    );
  const change = (crdt: FlowCrdt, write: (questions: Stored[]) => Stored[]) =>
    push(crdt, ([section]) => {
      const [block] = blocksOf(crdt);
      if (!section || !block) throw new Error('There is a quiz');
      section.blocks = [
        changed(block, { questions: write(listIn(block.props?.['questions']).map(recordIn)) }),
      ];
    });
  change(ada, ([one = {}, two = {}]) => [two, { ...one, question: 'Do old bees sing?' }]);
  change(bo, ([one = {}, ...others]) => [
    { ...one, question: 'Do they sing well?' },
    ...others,
    { id: 'q9', question: 'Bo’s?' },
  ]);
  pass();
  expect(questions(ada)).toEqual(questions(bo));
  expect(questions(ada).toSorted()).toEqual(['Bo’s?', 'Do old bees sing well?', 'Do they sleep?']);
  ada.undo();
  pass();
  expect(questions(bo)).toEqual(['Do they sing well?', 'Do they sleep?', 'Bo’s?']);
});

test.each<[type: string, props: Stored, ada: Stored, bo: Stored, both: Stored]>([
  [
    'timeline',
    { events: [{ date: '1848' }] },
    { events: [{ date: 'Spring 1848' }] },
    { events: [{ date: '1848?' }, { date: '1874' }] },
    { events: [{ date: 'Spring 1848?' }, { date: '1874' }] },
  ],
  [
    'fill_blank',
    { blanks: [{ id: 'rivr', correct: ['Seine'] }] },
    { blanks: [{ id: 'river', correct: ['Seine'] }] },
    { blanks: [{ id: 'rivr', correct: ['the Seine', 'La Seine'] }] },
    { blanks: [{ id: 'river', correct: ['the Seine', 'La Seine'] }] },
  ],
  [
    'chart',
    { series: [{ name: 'Bees', vals: ['1', '2'] }] },
    { series: [{ name: 'Wild bees', vals: ['1', '3'] }] },
    { series: [{ name: 'Bees here', vals: ['4', '2'] }] },
    { series: [{ name: 'Wild bees here', vals: ['4', '3'] }] },
  ],
])('two people who fill one %s at once find what both wrote', (type, props, mine, theirs, both) => {
  const { ada, bo, pass } = pair({ type, props });
  ada.updateBlockProps('s1', 0, mine);
  bo.updateBlockProps('s1', 0, theirs);
  pass();
  for (const { flow } of [ada, bo]) expect(flow.sections[0]?.blocks[0]?.props).toEqual(both);
});

test('who writes in a block goes on while others move it, make it a heading or delete it', () => {
  const { ada, bo, pass } = pair(text('one'), text('two'), text('three'));
  push(ada, ([section]) => section?.blocks.push(...section.blocks.splice(0, 1)));
  bo.updateBlockProps('s1', 0, { text: 'one more' });
  pass();
  expectWords(['two', 'three', 'one more'], ada, bo);

  ada.replaceBlock('s1', 2, { type: 'heading', variant: 'h3', props: { text: 'one more' } });
  bo.updateBlockProps('s1', 2, { text: 'one **or** more' });
  pass();
  expect(blocksOf(ada)[2]).toEqual({
    type: 'heading',
    variant: 'h3',
    props: { text: 'one or more' },
  });

  ada.beginBatch();
  ada.deleteBlock('s1', 0);
  bo.updateBlockProps('s1', 0, { text: 'two 😀 bees' });
  pass();
  expect(wordsOf(bo)).toEqual(['three', 'one or more']);
  ada.undo();
  pass();
  expectWords(['two 😀 bees', 'three', 'one or more'], ada, bo);
});

test('a block that its author takes back goes with what others wrote in it, and comes back with that', () => {
  const { ada, bo, pass } = pair(text('one'));
  ada.insertBlock('s1', 1, quiz('Ada’s?'));
  pass();
  const [, made = text('')] = blocksOf(bo);
  expect(idOfBlock(made)).toBe(idOfBlock(blocksOf(ada)[1] ?? {}));
  bo.updateBlockProps('s1', 1, { title: 'Bo’s bees' });
  pass();
  ada.undo();
  pass();
  expectWords(['one'], ada, bo);
  expect(bo.lesson.writeProps(idOfBlock(made) ?? '', { title: '' }), 'it is gone here too').toBe(
    false,
  );
  ada.redo();
  pass();
  expectWords(['one', 'Bo’s bees'], ada, bo);
});

test('letters that take two places look one way, and go to others whole', () => {
  const { ada, bo, pass } = pair(text('Bees 😀 dance'));
  const [id = ''] = blocksOf(ada).map(idOfBlock);
  ada.lesson.writeRuns(id, [
    { text: 'Bees \ud83d', formats: {} },
    { text: '\ude00', formats: { bold: true } },
    { text: ' dance', formats: {} },
  ]);
  pass();
  ada.updateBlockProps('s1', 0, { text: 'Old bees 😀 dance' });
  pass();
  expectWords(['Old bees 😀 dance'], ada, bo);
});

test('two people compose words in one paragraph, and neither takes away a letter of the other', () => {
  const { ada, bo, pass } = pair(text('The **old** bees dance'));
  const [id = ''] = blocksOf(ada).map(idOfBlock);
  const before = ada.lesson.textOf(id)?.toString() ?? '';
  ada.lesson.rebaseText(id, before, [{ retain: 8 }, { insert: 'に' }]);
  bo.updateBlockProps('s1', 0, { text: 'Now the **old** bees dance' });
  pass();
  // What is composed is told on the text that the editor still shows.
  const shown = `${before.slice(0, 8)}に${before.slice(8)}`;
  ada.lesson.rebaseText(id, shown, [{ retain: 8 }, { delete: 1 }, { insert: '日本' }]);
  pass();
  expectWords(['Now the **old** 日本bees dance'], ada, bo);
});
