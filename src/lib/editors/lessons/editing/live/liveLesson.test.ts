import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { chance } from '@dovrane/engines/together/samples/chance.ts';
import { joinBackward } from '@tiptap/pm/commands';
import { EditorState, NodeSelection, TextSelection, type Transaction } from '@tiptap/pm/state';
import { expect, test } from 'vitest';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { lessonSchema } from '../document/schema.ts';
import { duplicateBlock, moveBlock } from '../view/blockCommands.ts';
import { keepNodeIds } from '../document/nodeIds.ts';
import { FROM_ROOM } from './alignDoc.ts';
import { LiveLesson, type LessonView } from './liveLesson.ts';

startTogether();

const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });

/** Somebody who writes, without a screen. */
class Writer implements LessonView {
  state = EditorState.create({ doc: flowToEditorDoc({}), plugins: [keepNodeIds] });
  composing = false;
  isDestroyed = false;
  readonly dom = new EventTarget();
  readonly crdt: FlowCrdt;
  readonly live: LiveLesson;
  #sent = new Uint8Array();

  constructor(flow: object) {
    this.crdt = new FlowCrdt(seedLesson({ ...flow }));
    this.live = new LiveLesson(this.crdt, this);
    this.#sent = this.crdt.document.version();
  }

  dispatch = (tr: Transaction): void => {
    const before = this.state.doc;
    this.state = this.state.apply(tr);
    if (tr.docChanged && !tr.getMeta(FROM_ROOM)) this.live.push(before, this.state.doc);
  };

  /** What was written here since the last time. */
  pieces(): Uint8Array[] {
    const pieces = this.crdt.document.piecesSince(this.#sent);
    this.#sent = this.crdt.document.version();
    return pieces;
  }

  /** The caret behind these letters. */
  go(letters: string): this {
    this.state.doc.descendants((node, place) => {
      const at = node.text?.indexOf(letters) ?? -1;
      if (at < 0) return;
      const behind = place + at + letters.length;
      this.dispatch(this.state.tr.setSelection(TextSelection.create(this.state.doc, behind)));
    });
    return this;
  }

  type(letters: string): void {
    this.dispatch(this.state.tr.insertText(letters));
  }

  choose(letters: string): this {
    const { head } = this.go(letters).state.selection;
    const chosen = TextSelection.create(this.state.doc, head - letters.length, head);
    this.dispatch(this.state.tr.setSelection(chosen));
    return this;
  }

  press(key: 'Backspace' | 'Delete' | 'Enter'): this {
    this.dom.dispatchEvent(Object.assign(new Event('keydown'), { key }));
    const { tr, selection } = this.state;
    const { from, to, empty, $from } = selection;
    if (key === 'Enter') this.dispatch(tr.split(from));
    else if (!empty) this.dispatch(tr.deleteSelection());
    else if (key === 'Delete') this.dispatch(tr.delete(to, to + 1));
    else if ($from.parentOffset > 0) this.dispatch(tr.delete(from - 1, from));
    else joinBackward(this.state, this.dispatch);
    return this;
  }

  /** With what waits: [-deleted-], {+added+}, and ^ where the caret is. */
  get shown(): string[] {
    const { selection, doc } = this.state;
    const changes = this.crdt.review.revisions().flatMap(({ parts }) => parts);
    return doc.children.flatMap(({ children }) =>
      children.map((block) => {
        let text = '';
        const caret = selection.$head.parent === block ? selection.$head.parentOffset : -1;
        block.forEach(({ text: said = '/', marks }, at) => {
          const waits = (name: string) => marks.some(({ type }) => type.name === name);
          const inner = caret - at;
          const isWithin = inner > 0 && inner < said.length;
          const words = isWithin ? `${said.slice(0, inner)}^${said.slice(inner)}` : said;
          if (inner === 0) text += '^';
          text += waits('added') ? `{+${words}+}` : waits('deleted') ? `[-${words}-]` : words;
        });
        if (caret === block.content.size) text += '^';
        const own = changes.find((one) => !one.range && one.block === block.attrs['nodeId']);
        return `${own ? `${own.kind}: ` : ''}${text}`;
      }),
    );
  }

  get words(): string[] {
    return this.state.doc.children.flatMap(({ children }) =>
      children.map((block) => block.textContent),
    );
  }
}

function share(...writers: Writer[]): void {
  const all = writers.map((writer) => writer.pieces());
  for (const [at, writer] of writers.entries())
    for (const [from, pieces] of all.entries())
      if (from !== at && pieces.length > 0) writer.crdt.document.take(...pieces);
  // What came in was nothing of their own.
  for (const writer of writers) writer.pieces();
}

const begin = (...texts: string[]) => {
  const flow = { sections: [{ id: 'a', title: 'A', blocks: texts.map(paragraph) }] };
  return [new Writer(flow), new Writer(flow)] as const;
};

test('two people write in one paragraph, and each takes back only their own', () => {
  const [ann, ben] = begin('Bees dance in the hive', 'End');
  ann.go('Bees').type(' also');
  ben.go('the').type(' old');
  share(ann, ben);
  expect(ann.words).toEqual(['Bees also dance in the old hive', 'End']);
  expect(ben.words).toEqual(ann.words);
  ann.live.undo();
  share(ann, ben);
  expect(ben.words[0]).toBe('Bees dance in the old hive');
  ann.live.redo();
  expect(ann.words[0]).toBe('Bees also dance in the old hive');
});

test('the letters of a title are taken back together', () => {
  const [ann] = begin('One');
  for (const title of ['B', 'Be', 'Bee'])
    ann.dispatch(ann.state.tr.setNodeAttribute(0, 'title', title));
  ann.live.undo();
  expect(ann.crdt.flow.sections[0]).toMatchObject({ title: 'A' });
});

test('who writes in a block that another one moves, also into another section, goes on in it', () => {
  const sections = ['a', 'b'].map((id) => ({
    id,
    blocks: [`${id} one`, `${id} two`].map(paragraph),
  }));
  const [ann, ben] = [new Writer({ sections }), new Writer({ sections })];
  ben.go('a one').type('!');
  ann.go('a one');
  for (const [step, order] of [
    [1, ['a two', 'a one!', 'b one', 'b two']],
    [1, ['a two', 'a one!!', 'b one', 'b two']],
    [1, ['a two', 'b one', 'a one!!!', 'b two']],
    [-1, ['a two', 'a one!!!!', 'b one', 'b two']],
    [-1, ['a two', 'a one!!!!!', 'b one', 'b two']],
    [-1, ['a one!!!!!!', 'a two', 'b one', 'b two']],
  ] as const) {
    moveBlock(step)(ann.state, ann.dispatch);
    share(ann, ben);
    expect(ben.words).toEqual(order);
    ben.type('!');
    share(ann, ben);
  }
  expect(ann.words).toEqual(ben.words);
});

test('only the block in which letters are composed waits', () => {
  const [ann, ben] = begin('Bees dance', 'End');
  ann.go('dance').composing = true;
  ann.type('に');
  ben.go('Bees').type(' always');
  ben.go('End').type('ing');
  share(ann, ben);
  expect(ann.words).toEqual(['Bees danceに', 'Ending']);
  ann.type('ほん');
  share(ann, ben);
  expect(ben.words).toEqual(['Bees always danceにほん', 'Ending']);
  ann.composing = false;
  ann.live.takeOver();
  expect(ann.words).toEqual(ben.words);
});

test('formats that files cannot tell stay while people write', () => {
  const [ann, ben] = begin('Bees');
  ann.go('Bees');
  ann.dispatch(ann.state.tr.addStoredMark(lessonSchema.marks.bold.create()));
  ann.type(' dance ');
  ann.type('well');
  share(ann, ben);
  const [block] = ben.state.doc.firstChild?.children ?? [];
  expect(block?.children.map(({ text, marks }) => [text, marks.length])).toEqual([
    ['Bees', 0],
    [' dance well', 1],
  ]);
  expect(ben.crdt.flow.sections[0]?.blocks[0]?.props).toEqual({ text: 'Bees **dance well**' });
});

test.each<[does: string, act: (writer: Writer) => unknown, shown: string[]]>([
  [
    'letters that are deleted stay behind the caret',
    (ann) => ann.go('hello').press('Backspace').press('Backspace'),
    ['Say hel^[-lo-] world', 'End'],
  ],
  [
    'and before it after Delete, also among equal letters',
    (ann) => ann.go('he').press('Delete').press('Delete'),
    ['Say he[-ll-]^o world', 'End'],
  ],
  [
    'new words vanish when their author deletes them',
    (ann) => {
      ann.go('hello').type(' old');
      ann.press('Backspace').press('Backspace');
    },
    ['Say hello{+ o+}^ world', 'End'],
  ],
  [
    'words take the place of others',
    (ann) => {
      ann.choose('hello').type('g');
      ann.type('ood');
    },
    ['Say [-hello-]{+good+}^ world', 'End'],
  ],
  [
    'a line is parted',
    (ann) => ann.go('hello').press('Enter'),
    ['Say hello[- world-]', 'insert: ^ world', 'End'],
  ],
  [
    'a line that is parted and joined is as before',
    (ann) => ann.go('hello').press('Enter').press('Backspace'),
    ['Say hello^ world', 'End'],
  ],
  [
    'two lines become one',
    (ann) => {
      const { from } = ann.choose('End').state.selection;
      ann.dispatch(ann.state.tr.setSelection(TextSelection.create(ann.state.doc, from)));
      ann.press('Backspace');
    },
    ['Say hello world^{+End+}', 'delete: End'],
  ],
])('while changes are recorded, %s', (_does, act, shown) => {
  const [ann, ben] = begin('Say hello world', 'End');
  ann.crdt.review.setAuthor('Ann', '');
  ann.live.isRecording = true;
  act(ann);
  expect(ann.shown).toEqual(shown);
  share(ann, ben);
  expect(ben.words).toEqual(ann.words);
  const accepted = ann.crdt.toFlowJson();
  expect(ben.crdt.review.revisions().length, 'one decision').toBeLessThan(2);
  ben.crdt.review.resolveAllRevisions(true);
  expect(ben.crdt.toFlowJson()).toBe(accepted);
  expect(ben.shown.join('').replace('^', '')).toBe(ben.words.join(''));
  ben.live.undo();
  ben.crdt.review.resolveAllRevisions(false);
  expect(ben.words).toEqual(['Say hello world', 'End']);
  while (ann.live.undo());
  expect(ann.words).toEqual(['Say hello world', 'End']);
});

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'whatever three people do, all have the same at the end (%i)',
  (seed) => {
    const { below, pick } = chance(seed);
    const flow = {
      title: 'L',
      sections: ['a', 'b'].map((id) => ({
        id,
        title: id,
        kind: 'content',
        blocks: [paragraph(`${id} one`), { type: 'divider' }, paragraph(`${id} two`)],
      })),
    };
    const writers = [1, 2, 3].map(() => new Writer(flow));
    for (const [at, { crdt }] of writers.entries()) crdt.review.setAuthor(`Writer ${at}`, '');
    const acts: ((writer: Writer) => void)[] = [
      (writer) => writer.type(pick(['x', 'Ä', '😀', ' word '])),
      (writer) => writer.dispatch(writer.state.tr.split(writer.state.selection.from)),
      (writer) => moveBlock(pick([-1, 1] as const))(writer.state, writer.dispatch),
      (writer) => duplicateBlock(writer.state, writer.dispatch),
      (writer) => {
        const { $from } = writer.state.selection;
        const from = $from.depth === 2 && $from.node(1).childCount > 1 && $from.before(2);
        if (from) writer.dispatch(writer.state.tr.delete(from, $from.after(2)));
      },
      (writer) => void (writer.live.isRecording = below(2) > 0),
      ({ crdt: { review } }) => {
        const revisions = review.revisions();
        if (revisions.length > 0) review.resolveRevision(pick(revisions).id, below(2) > 0);
      },
      (writer) => void writer.live.undo(),
      (writer) => void writer.live.redo(),
      (writer) => {
        const { tr, doc } = writer.state;
        const places: number[] = [];
        doc.descendants((node, place) => void (node.isTextblock && places.push(place + 1)));
        const { from } = writer.state.selection;
        const mark = lessonSchema.marks.bold.create();
        if (writer.state.selection.$from.parent.type.name === 'paragraph') {
          tr.addMark(from - Math.min(2, writer.state.selection.$from.parentOffset), from, mark);
        }
        tr.setSelection(TextSelection.near(tr.doc.resolve(places.length ? pick(places) : 0)));
        writer.dispatch(tr);
      },
    ];
    for (let round = 0; round < 120; round++) {
      const writer = pick(writers);
      const { selection } = writer.state;
      const isBlock = selection instanceof NodeSelection;
      pick(isBlock ? acts.slice(2) : acts)(writer);
      writer.state.doc.check();
      if (below(4) === 0) share(...writers);
    }
    share(...writers);
    share(...writers);
    const [first, ...others] = writers.map(({ state: { doc } }) => doc.toJSON());
    for (const other of others) expect(other).toEqual(first);
    for (const { crdt, state } of writers) {
      expect(editorDocToSections(state.doc)).toEqual(crdt.flow.sections);
    }
  },
);
