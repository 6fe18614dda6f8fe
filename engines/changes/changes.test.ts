import { beforeAll, expect, test } from 'vitest';
import { openHistory } from '../together/history.ts';
import { startTogether } from '../together/loroInNode.ts';
import { chance } from '../together/samples/chance.ts';
import { link } from '../together/samples/linked.ts';
import { editText } from '../together/text.ts';
import { openLists, type Lists } from './samples/lists.ts';
import { readStoredChanges, storeChanges } from './stored.ts';

beforeAll(startTogether);

const SOURCE = 'milk\nbread\nsalt\n\nAda\nBo';

function two() {
  const [ada, bo] = [openLists(SOURCE), openLists(SOURCE)];
  const pass = link(ada.document, bo.document);
  const undo = openHistory(ada.document, 'edit', { pause: -1 });
  return { ada, bo, pass, undo };
}
const write = (of: Lists, id: string, at: number, letters: string) =>
  of.edit('edit', [id], () => editText(of.text(id), { at, remove: 0, insert: letters }));

test('what two people change in the same file at once is there once, and what is undone leaves no trace', () => {
  const { ada, bo, pass, undo } = two();
  expect(ada.document.version()).toEqual(bo.document.version());
  write(ada, '0.1', 0, 'rye ');
  write(bo, '0.1', 5, ' rolls');
  bo.edit('edit', ['0.2'], () => bo.set('0.2', 'sign', '*'));
  write(bo, '1.0', 3, ' L.');
  expect(ada.now()).toBe('milk\nrye bread\nsalt\n\nAda\nBo');
  pass();
  expect(ada.now()).toBe('milk\nrye bread rolls\n* salt\n\nAda L.\nBo');
  expect(bo.now()).toBe(ada.now());
  undo.undo();
  pass();
  expect(bo.now()).toBe('milk\nbread rolls\n* salt\n\nAda L.\nBo');
  bo.edit('edit', ['0.1', '0.2', '1.0'], () => {
    bo.text('0.1').delete(5, 6);
    bo.set('0.2', 'sign', undefined);
    bo.text('1.0').delete(3, 3);
  });
  pass();
  expect([ada.made('list0'), ada.made('list1')]).toEqual([undefined, undefined]);
});

test('what two people move or bring back at once is there once, with all that was written in it meanwhile', () => {
  const { ada, bo, pass, undo } = two();
  for (const one of [ada, bo])
    one.edit('edit', ['0.1', '1.0'], () => one.place('0.1', 'list1', '1.0'));
  pass();
  expect(ada.now()).toBe('milk\nsalt\n\nAda\nbread\nBo');
  write(bo, '0.1', 0, 'rye ');
  ada.edit('edit', ['0.1'], () => ada.remove('0.1'));
  pass();
  expect(bo.now()).toBe('milk\nsalt\n\nAda\nBo');
  undo.undo();
  bo.edit('edit', ['0.1'], () => bo.place('0.1', 'list0'));
  pass();
  expect(ada.now()).toBe(bo.now());
  expect(ada.now().match(/rye bread/g)).toHaveLength(1);
});

test('whatever four people do while pieces come late, all end with the same; one alone undoes everything', () => {
  for (let seed = 0; seed < 20; seed++) {
    const { below, pick } = chance(seed);
    const people = Array.from({ length: 4 }, () => openLists(SOURCE));
    const pass = link(...people.map(({ document }) => document));
    const histories = people.map(({ document }) => openHistory(document, 'edit', { pause: -1 }));
    const ids = ['0.0', '0.1', '0.2', '1.0', '1.1'];
    const act = (who: number) => {
      const [of, history] = [people[who], histories[who]];
      if (!of || !history) return;
      const [id, behind, list] = [pick(ids), pick(ids), pick(['list0', 'list1'])];
      const place = () => of.place(id, list, behind);
      const does = [
        () => history.undo(),
        () => history.redo(),
        () => write(of, id, below(of.text(id).length), 'é😀'),
        () => of.edit('edit', [id, behind, list], place),
        () => of.edit('edit', [id], () => of.remove(id)),
        () => of.edit('edit', [id], () => of.set(id, 'sign', pick(['+', '-']))),
      ];
      pick(does)();
    };
    const alone = below(4);
    for (let move = 0; move < 40; move++) act(alone);
    while (histories[alone]?.undo());
    expect(people[alone]?.now()).toBe(SOURCE);
    for (let move = 0; move < 80; move++) {
      act(below(4));
      if (!below(5)) pass();
    }
    pass();
    expect(new Set(people.map(({ now }) => now())).size).toBe(1);
  }
});

test('changes are stored with what tells their file, or with the file, and never join those of another', () => {
  const [own, other] = [openLists(SOURCE), openLists('milk')];
  write(own, '0.0', 0, 'oat ');
  const digest = new Uint8Array(32).fill(7);
  const form = own.document.form;
  expect(readStoredChanges(form, storeChanges(own.document, digest))?.source).toBeUndefined();
  const source = new TextEncoder().encode(SOURCE);
  const stored = readStoredChanges(form, storeChanges(own.document, digest, source));
  expect([stored?.digest, stored?.source]).toEqual([digest, source]);
  const again = openLists(SOURCE, stored?.open());
  expect(again.now()).toBe('oat milk\nbread\nsalt\n\nAda\nBo');
  expect(other.document.take(own.document.copy())).toBe('refused');
  expect(other.document.piecesSince().map((piece) => own.document.take(piece))).toEqual([
    'refused',
  ]);
});
