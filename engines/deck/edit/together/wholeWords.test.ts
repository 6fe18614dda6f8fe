import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../../together/loroInNode.ts';
import { openSample } from '../samples/openSample.ts';
import { insertText } from '../text/editText.ts';
import { takeWholeWords } from './wholeWords.ts';

beforeAll(startTogether);

type Person = ReturnType<typeof openSample>;

const hear = (to: Person, from: Person) =>
  takeWholeWords(to.deck.document, from.deck.document.piecesSince(to.deck.document.version()));
const meet = (one: Person, other: Person) => {
  hear(one, other);
  hear(other, one);
  hear(one, other);
};

const MANY = 2n ** 60n;

const type = ({ deck }: Person, run: number, at: number, letters: string) => {
  for (const [order, letter] of Array.from(letters).entries()) {
    insertText(deck, 1, run, at + order, letter);
  }
};
const lineOf = ({ texts }: Person) => /A path.*/.exec(texts(1).join('\n'))?.[0];

/** By their numbers it is decided who comes first where both write in one place. */
it.each([
  ['higher', MANY, MANY + 1n],
  ['lower', MANY + 1n, MANY],
])('keeps words whole behind which somebody with a %s number has written', (_, own, other) => {
  const [ada, bo] = [openSample(), openSample()];
  ada.deck.document.loro.setPeerId(own);
  bo.deck.document.loro.setPeerId(other);
  const run = ada.runOf(1, 'A path');
  type(ada, run, 6, ' hom');
  meet(ada, bo);
  // Neither hears of the other for a while.
  type(ada, run, 10, 'e 😀');
  type(bo, run, 10, ' again');
  meet(ada, bo);
  expect([lineOf(ada), lineOf(bo)]).toEqual(['A path home 😀 again', 'A path home 😀 again']);

  // Whoever has seen a word may write in it.
  type(bo, run, 9, 'X');
  meet(ada, bo);
  expect([lineOf(ada), lineOf(bo)]).toEqual(['A path hoXme 😀 again', 'A path hoXme 😀 again']);
});

it.each([
  ['before', 'higher', MANY, MANY + 1n],
  ['before', 'lower', MANY + 1n, MANY],
  ['after', 'higher', MANY, MANY + 1n],
  ['after', 'lower', MANY + 1n, MANY],
])(
  'does so too for a tab that is gone, whose end of a word a new one brings %s it hears of a %s number',
  (order, _, own, other) => {
    const [ada, bo, next] = [openSample(), openSample(), openSample()];
    ada.deck.document.loro.setPeerId(own);
    bo.deck.document.loro.setPeerId(other);
    const run = ada.runOf(1, 'A path');
    type(ada, run, 6, ' hom');
    hear(bo, ada);
    hear(next, ada);
    const stored = ada.deck.document.version();
    // Then the tab is gone, and what it had not sent is on the device.
    type(ada, run, 10, 'e now');
    type(bo, run, 10, ' 😀 again');
    const left = new Set([`${own}`]);
    const hearOfBo = () =>
      takeWholeWords(next.deck.document, bo.deck.document.piecesSince(stored), { left });
    if (order === 'after') hearOfBo();
    takeWholeWords(next.deck.document, ada.deck.document.piecesSince(stored), {
      left,
      isBack: true,
    });
    if (order === 'before') hearOfBo();
    hear(bo, next);
    expect([lineOf(next), lineOf(bo)]).toEqual(Array(2).fill('A path home now 😀 again'));
  },
);

it.each([
  ['higher', MANY, MANY + 1n],
  ['lower', MANY + 1n, MANY],
])(
  'puts the end of a word that comes back before what was written behind it here, with a %s number',
  (_, own, later) => {
    const [gone, next] = [openSample(), openSample()];
    gone.deck.document.loro.setPeerId(own);
    next.deck.document.loro.setPeerId(later);
    const run = gone.runOf(1, 'A path');
    type(gone, run, 6, ' hom');
    hear(next, gone);
    type(gone, run, 10, 'e now');
    type(next, run, 10, ' again');
    const pieces = gone.deck.document.piecesSince(next.deck.document.version());
    takeWholeWords(next.deck.document, pieces, { left: new Set([`${own}`]), isBack: true });
    expect(lineOf(next)).toBe('A path home now again');
  },
);

it.each([
  [' hom', 'e', 'higher', MANY, MANY + 1n],
  [' hom', 'e', 'lower', MANY + 1n, MANY],
  [' ', 'home', 'higher', MANY, MANY + 1n],
  [' ', 'home', 'lower', MANY + 1n, MANY],
])(
  'goes from "%s" behind "%s" when the one who wrote that is gone for good, with a %s number',
  (seen, end, _, own, other) => {
    const [ada, bo, cleo] = [openSample(), openSample(), openSample()];
    ada.deck.document.loro.setPeerId(own);
    bo.deck.document.loro.setPeerId(other);
    const run = ada.runOf(1, 'A path');
    const behind = 6 + seen.length;
    type(ada, run, 6, seen);
    hear(bo, ada);
    type(ada, run, behind, end);
    hear(cleo, ada);
    // Ada has left, and hears no more of what Bo writes meanwhile.
    type(bo, run, behind, ' 😀 again');
    hear(bo, cleo);
    meet(bo, cleo);
    expect([lineOf(bo), lineOf(cleo)]).toEqual(Array(2).fill('A path home 😀 again'));
  },
);

it('leaves in a word what two write into it at once', () => {
  const [ada, bo] = [openSample(), openSample()];
  ada.deck.document.loro.setPeerId(MANY + 1n);
  bo.deck.document.loro.setPeerId(MANY);
  const run = ada.runOf(1, 'A path');
  type(ada, run, 6, ' home');
  meet(ada, bo);
  type(ada, run, 9, 'X');
  type(bo, run, 9, 'Y');
  meet(ada, bo);
  expect([lineOf(ada), lineOf(bo)]).toEqual(['A path hoXYme', 'A path hoXYme']);
});
