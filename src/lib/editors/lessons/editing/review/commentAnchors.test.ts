import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { expect, test } from 'vitest';
import { flowToEditorDoc } from '../document/lessonDocument.ts';
import { anchorOfRange, passageOf, rangeOfAnchor } from './commentAnchors.ts';

startTogether();

const lesson = (text: string) => ({
  sections: [{ id: 'a', blocks: [{ type: 'divider' }, { type: 'paragraph', props: { text } }] }],
});

test('a comment finds its words again, also where they stand thrice, and when their letters are gone', () => {
  const crdt = new FlowCrdt(seedLesson(lesson('😀 bees, bees, *bees*')));
  const doc = flowToEditorDoc(crdt.flow);
  const words = (range: { from: number; to: number } | null, inDoc = doc) =>
    range && [range.from, inDoc.textBetween(range.from, range.to)];
  // "bees" for the second time, behind a letter of two units.
  const range = { from: 12, to: 16 };
  const passage = passageOf(doc, range);
  expect(passage).toEqual({ section: 0, block: 1, char: 8, len: 4 });
  const anchor = passage && anchorOfRange(doc, passage, crdt);
  expect(anchor).toMatchObject({ type: 'node', quote: 'bees', range: { occurrence: 1 } });
  if (!anchor) return;
  expect(words(rangeOfAnchor(doc, anchor, crdt))).toEqual([12, 'bees']);

  crdt.updateBlockProps('a', 1, { text: '😀 All bees, bees, *bees*' });
  const later = flowToEditorDoc(crdt.flow);
  expect(words(rangeOfAnchor(later, anchor, crdt), later)).toEqual([16, 'bees']);
  // Without the room's record, the quote has to do.
  expect(words(rangeOfAnchor(later, anchor), later)).toEqual([16, 'bees']);
  crdt.deleteBlock('a', 1);
  expect(rangeOfAnchor(flowToEditorDoc(crdt.flow), anchor, crdt)).toBeNull();
});
