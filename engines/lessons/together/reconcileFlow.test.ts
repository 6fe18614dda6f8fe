import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { openPassage, redoRun, undoRun } from '../../together/runs.ts';
import { link } from '../../together/samples/linked.ts';
import type { Stored } from '../kinds/members.ts';
import { carryOver } from './carryOver.ts';
import { idOfBlock, type BlockJson } from './flow.ts';
import { FlowCollabDoc } from './flowCollabDoc.ts';
import { FlowCrdt } from './flowCrdt.ts';
import { reconcileFlow } from './reconcileFlow.ts';
import { seedLesson } from './seedLesson.ts';

beforeAll(startTogether);

const text = (words: string, others: Stored = {}): BlockJson => ({
  type: 'paragraph',
  ...others,
  props: { text: words },
});
const section = (id: string, words: string, others: Stored = {}) => ({
  id,
  title: id,
  ...others,
  blocks: [...words].map((word) => text(word)),
});
const open = (...sections: Stored[]) =>
  new FlowCrdt(seedLesson({ title: 'Bees', author: 'Ada', sections }));

/** The edits that it takes. */
function editsFor(crdt: FlowCrdt, target: Stored, options?: Parameters<typeof reconcileFlow>[2]) {
  const edits: string[] = [];
  const doc = new Proxy(new FlowCollabDoc(crdt), {
    get(of, name) {
      const member: unknown = Reflect.get(of, name, of);
      if (typeof member !== 'function') return member;
      return (...given: unknown[]) => {
        edits.push([name, ...given.map((one) => (typeof one === 'object' ? '…' : one))].join(' '));
        return Reflect.apply(member, of, given);
      };
    },
  });
  reconcileFlow(doc, target, options);
  return edits;
}

test.each<[string, Stored, string[]]>([
  ['nothing changed', { sections: [section('a', 'xyz'), section('b', 'u')] }, []],
  ['no sections', { title: 'Wasps' }, []],
  [
    'a title, and an author who is cleared',
    {
      title: 'Wasps',
      author: '',
      cover: '',
      theme: 7,
      sections: [section('a', 'xyz'), section('b', 'u')],
    },
    ['setFlowMeta …'],
  ],
  [
    'two blocks changed places',
    { sections: [section('a', 'yxz'), section('b', 'u')] },
    ['deleteBlock a 0', 'insertBlock a 1 …'],
  ],
  [
    'one is other, one is new, one is gone',
    { sections: [section('a', 'Xy'), section('b', 'uv')] },
    ['updateBlockProps a 0 …', 'deleteBlock a 2', 'insertBlock b 1 …'],
  ],
  [
    'sections went, came, and were named',
    { sections: [section('c', 'w'), section('a', 'xyz', { title: 'A', part: 'I' })] },
    ['deleteSection b', 'insertSection 0 …', 'updateSection 1 …'],
  ],
])('%s: without ids, a lesson becomes another one in few steps', (_, target, edits) => {
  const crdt = open(section('a', 'xyz'), section('b', 'u'));
  expect(editsFor(crdt, target)).toEqual(edits);
  if (target['sections']) expect(crdt.flow.sections).toEqual(target['sections']);
  expect(editsFor(crdt, target), 'it is that now').toEqual([]);
});

test('with ids, blocks are moved as the same ones, also out of a section that goes', () => {
  const crdt = open(section('a', 'xyz'), section('b', 'uv'));
  const [a, b] = crdt.flow.sections;
  if (!a || !b) throw new Error('There are two sections');
  const [x = text(''), y = text(''), z = text('')] = a.blocks;
  const [u = text('')] = b.blocks;
  const target = {
    sections: [
      { ...a, blocks: [y, z, x] },
      { id: 'c', title: 'c', blocks: [u] },
    ],
  };
  expect(editsFor(crdt, target)).toEqual([
    'moveBlock a 0 a 2',
    'insertSection 1 …',
    'moveBlock b 0 c 0',
    'deleteSection b',
  ]);
  const ids = crdt.flow.sections.flatMap(({ blocks }) => blocks.map(idOfBlock));
  expect(ids).toEqual([y, z, x, u].map(idOfBlock));

  // Cut, and put in again.
  editsFor(crdt, { sections: [{ ...a, blocks: [y, z] }] });
  editsFor(crdt, { sections: [{ ...a, blocks: [x, y, z] }] });
  expect(crdt.flow.sections[0]?.blocks.map(idOfBlock)).toEqual([x, y, z].map(idOfBlock));
});

test('what an editor does not know stays', () => {
  const own = {
    meta: { glossary: { hive: {} } },
    sections: [section('a', 'x', { narration: { value: 'a.mp3' } })],
  };
  const crdt = new FlowCrdt(seedLesson(own));
  expect(editsFor(crdt, { title: '', sections: [section('a', 'y', { kind: 'content' })] })).toEqual(
    ['updateBlockProps a 0 …'],
  );
  expect(JSON.parse(crdt.toFlowJson())).toMatchObject({
    meta: own.meta,
    sections: [{ narration: { value: 'a.mp3' } }],
  });
});

test('a file that somebody wrote without the room brings all that it says, and takes what it left out', () => {
  const crdt = open(section('a', 'x', { narration: { value: 'a.mp3' } }));
  const target = {
    title: 'Bees',
    meta: { navMode: 'scroll' },
    sections: [section('a', 'x', { kind: 'quiz' })],
  };
  editsFor(crdt, target, { isWhole: true });
  expect(JSON.parse(crdt.toFlowJson())).toEqual(target);
});

test('what was written on another lesson is laid on the one that the room has', () => {
  const own = open(section('a', 'xyz'));
  const since = own.document.version();
  own.updateBlockProps('a', 1, { text: 'y and more' });
  own.insertBlock('a', 3, text('new'));
  const room = open(section('a', 'xyz', { title: 'A' }), section('b', 'u'));
  room.updateBlockProps('a', 0, { text: 'X' });
  carryOver(own, room, since);
  const words = room.flow.sections.map(({ title, blocks }) => [
    title,
    ...blocks.map(({ props }) => props?.['text']),
  ]);
  expect(words).toEqual([
    ['A', 'X', 'y and more', 'z', 'new'],
    ['b', 'u'],
  ]);
});

test('what an agent wrote is taken back as a whole, and what people wrote beside it stays', () => {
  const [ada, bo] = [open(section('a', 'xy')), open(section('a', 'xy'))];
  const pass = link(ada.document, bo.document);
  const words = () => bo.flow.sections[0]?.blocks.map(({ props }) => props?.['text']);
  const agent = new FlowCrdt(
    openPassage(ada.document, { key: 'run', by: 'Agent', at: '2026-01-01T00:00:00Z' }),
  );
  agent.insertBlock('a', 1, text('agent'));
  agent.deleteBlock('a', 0);
  agent.free();
  pass();
  bo.updateBlockProps('a', 1, { text: 'y by Bo' });
  pass();
  expect(words()).toEqual(['agent', 'y by Bo']);
  undoRun(ada.document, 'run');
  pass();
  expect(words()).toEqual(['x', 'y by Bo']);
  redoRun(bo.document, 'run');
  pass();
  expect([words(), ada.toFlowJson()]).toEqual([['agent', 'y by Bo'], bo.toFlowJson()]);
});

test('carets stay with their letters, and others see them', () => {
  const [ada, bo] = [
    open(section('a', 'x'), section('b', 'y')),
    open(section('a', 'x'), section('b', 'y')),
  ];
  const pass = link(ada.document, bo.document);
  ada.updateBlockProps('b', 0, { text: '😀 **bees**' });
  pass();
  const [start, end] = [false, true].map(
    (isEnd) => ada.cursorAnchorAt(1, 0, 2, isEnd) ?? new Uint8Array(),
  );
  bo.setPeerId('7');
  bo.setPresence(1, 0, 3, 'Bo', '#112233');
  ada.awarenessApply(bo.awarenessEncode());
  ada.updateBlockProps('b', 0, { text: '😀 old **bees**' });
  ada.insertBlock('b', 0, text('new'));
  const at = (anchor: Uint8Array = new Uint8Array()) => ada.cursorResolve(1, anchor);
  expect([at(start), at(end)]).toEqual(['{"block":1,"char":6}', '{"block":1,"char":2}']);
  expect(JSON.parse(ada.remotePresenceJson())).toEqual([
    { peer: '7', section: 1, block: 1, offset: 7, name: 'Bo', color: '#112233' },
  ]);
  ada.deleteBlock('b', 1);
  expect(at(start)).toBe('');
  for (const one of [ada, bo]) one.free();
});

test('edits that make no sense say why', () => {
  const doc = new FlowCollabDoc(
    new FlowCrdt(
      seedLesson({ sections: [{ id: 's1', blocks: [text('a 😀 b'), { type: 'divider' }] }] }),
    ),
  );
  expect(() => doc.appendBlock('s9', text(''))).toThrow('flow-crdt: section "s9" not found');
  expect(() => doc.replaceBlock('s1', 2, text(''))).toThrow(
    'flow-crdt: block index 2 out of range (section "s1" has 2)',
  );
  expect(() => doc.updateBlockProps('s1', 1, {})).toThrow(
    'flow-crdt: block type "divider" has no props to update',
  );
  expect(() => doc.splitTextBlock('s1', 1, 0)).toThrow(
    'flow-crdt: block "divider" is not splittable',
  );
  expect(() => doc.moveSection(1, 0)).toThrow('flow-crdt: section index 1 out of range');
  doc.insertBlock('s1', 99, text('last'));
  const { sections } = doc.splitTextBlock('s1', 0, 4);
  expect(sections[0]?.blocks.map(({ props }) => props?.['text'])).toEqual([
    'a 😀',
    ' b',
    undefined,
    'last',
  ]);
});
