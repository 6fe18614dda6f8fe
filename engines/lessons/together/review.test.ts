import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { link } from '../../together/samples/linked.ts';
import type { Stored } from '../kinds/members.ts';
import { bringFile } from './bringFile.ts';
import { idOfBlock, type BlockJson, type FlowJson } from './flow.ts';
import { FlowCrdt } from './flowCrdt.ts';
import { applyProposal, proposalsIn, propose, removeProposal, wishFor } from './proposals.ts';
import { openLesson, seedLesson } from './seedLesson.ts';

startTogether();

const text = (words: string, type = 'paragraph'): BlockJson => ({ type, props: { text: words } });
const lesson = (...blocks: BlockJson[]): Stored => ({
  title: 'Bees',
  sections: [
    { id: 's1', title: 'One', blocks },
    { id: 's2', title: 'Two', blocks: [text('End')] },
  ],
});

function open(flow: Stored, author = 'Ada'): FlowCrdt {
  const crdt = new FlowCrdt(seedLesson(flow));
  crdt.review.setAuthor(author, '');
  return crdt;
}

const wordsIn = ({ sections }: FlowJson) =>
  sections.map(({ blocks }) => blocks.map(({ props }) => props?.['text']));
const changesOf = ({ review }: FlowCrdt) =>
  review
    .revisions()
    .map(({ author, parts }) => [
      author,
      ...parts.map(({ kind, text: words }) => `${kind} ${words}`),
    ]);

test('recorded changes are read as accepted, and each is decided by itself', () => {
  const crdt = open(lesson(text('Old 😀 bees dance'), text('A *title*', 'heading'), text('Gone')));
  const { review } = crdt;
  const added = review.trackInsert(0, 0, 6, 'young ');
  const gone = review.trackDelete(0, 0, 0, 4);
  review.trackDelete(0, 1, 0, 2);
  const block = review.trackDeleteBlock(0, 2);
  const section = review.trackDeleteSection(1);
  expect(changesOf(crdt)).toEqual([
    ['Ada', 'delete Old '],
    ['Ada', 'insert young '],
    ['Ada', 'delete A '],
    ['Ada', 'delete Gone'],
    ['Ada', 'delete Two'],
  ]);
  expect(wordsIn(crdt.accepted)).toEqual([['😀 young bees dance', '*title*']]);
  expect(JSON.parse(crdt.toFlowJson())).toEqual(crdt.accepted);

  const stored = new FlowCrdt(openLesson(crdt.toDvo()));
  expect(stored.review.revisions(), 'they are stored').toEqual(review.revisions());
  stored.review.resolveAllRevisions(false);
  expect(wordsIn(stored.accepted)).toEqual([['Old 😀 bees dance', 'A *title*', 'Gone'], ['End']]);

  expect(
    [added, gone, section, 'none'].map((id) => review.resolveRevision(id, id === gone)),
  ).toEqual([true, true, true, false]);
  expect(wordsIn(crdt.accepted)).toEqual([['😀 bees dance', '*title*'], ['End']]);
  crdt.undo();
  review.resolveRevision(block, true);
  review.resolveAllRevisions(true);
  expect(wordsIn(crdt.flow)).toEqual([['😀 bees dance', '*title*']]);
  expect(changesOf(crdt)).toEqual([]);
});

test('one’s own new words go at once, those of others stay until somebody decides', () => {
  const [ada, bo] = [open(lesson(text('Bees'))), open(lesson(text('Bees')), 'Bo')];
  const pass = link(ada.document, bo.document);
  ada.review.trackInsert(0, 0, 4, ' dance well');
  pass();
  ada.review.trackDelete(0, 0, 10, 15);
  bo.review.trackDelete(0, 0, 4, 10);
  pass();
  expect(wordsIn(ada.accepted)[0]).toEqual(['Bees']);
  expect(changesOf(ada)).toEqual([
    ['Ada', 'insert  dance'],
    ['Bo', 'delete  dance'],
  ]);
  expect(changesOf(bo)).toEqual(changesOf(ada));
});

test('a file that an agent writes says what readers see, and decides nothing', () => {
  const crdt = open(lesson(text('Bees dance in hives'), text('Going'), text('Last')));
  crdt.review.trackDelete(0, 0, 4, 10);
  crdt.review.trackDeleteBlock(0, 1);
  // As it is read from a file: without ids.
  const stored: FlowJson = JSON.parse(crdt.toFlowJson());
  const [first = { id: '', blocks: [] }, ...others] = stored.sections;
  const blocks = [text('Old Bees in wooden hives'), text('New'), text('Last')];
  bringFile(crdt, { ...stored, sections: [{ ...first, blocks }, ...others] });
  expect(wordsIn(crdt.accepted)[0]).toEqual(['Old Bees in wooden hives', 'New', 'Last']);
  expect(changesOf(crdt)).toEqual([
    ['Ada', 'delete  dance'],
    ['Ada', 'delete Going'],
  ]);
  crdt.review.resolveAllRevisions(false);
  expect(wordsIn(crdt.flow)[0]).toEqual(['Old Bees dance in wooden hives', 'Going', 'New', 'Last']);
});

test('other words that somebody has suggested take the place of theirs, whatever was written there since', async () => {
  const crdt = open(lesson(text('😀 Bees dance in hives'), text('Last')));
  const suggestions = new FlowCrdt();
  const author = { author: 'Cy', authorId: 'c', kind: '' } as const;
  const [one, last] = crdt.flow.sections[0]?.blocks.map((block) => idOfBlock(block) ?? '') ?? [];
  const suggest = async (block = '', from = 0, to = from, put = '') => {
    propose(suggestions, wishFor(crdt, { block, from, to }, put), author);
    // They are told in the order of their times.
    await setTimeout(2);
  };
  await suggest(one, 8, 16);
  await suggest(one, 3, 3, 'Old ');
  await suggest(last, 0, 4);
  expect(proposalsIn(suggestions)).toMatchObject([
    { gone: 'dance in', put: '', author: 'Cy' },
    { gone: '', put: 'Old ' },
    { gone: 'Last', put: '' },
  ]);

  crdt.updateBlockProps('s1', 0, { text: 'Look: 😀 Bees dance well in hives' });
  crdt.deleteBlock('s1', 1);
  expect(proposalsIn(suggestions).map((one) => applyProposal(crdt, one))).toEqual([
    true,
    true,
    false,
  ]);
  expect(wordsIn(crdt.flow)[0]).toEqual(['Look: 😀 Old Bees well  hives']);
  crdt.undo();
  expect(wordsIn(crdt.flow)[0]).toEqual(['Look: 😀 Bees well  hives']);
  removeProposal(suggestions, proposalsIn(suggestions)[0]?.id ?? '');
  expect(proposalsIn(suggestions)).toHaveLength(2);
});
