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

/** By their numbers it is decided who comes first where both write in one place. */
it.each([
  ['higher', MANY, MANY + 1n],
  ['lower', MANY + 1n, MANY],
])('keeps words whole behind which somebody with a %s number has written', (_, own, other) => {
  const [ada, bo] = [openSample(), openSample()];
  ada.deck.document.loro.setPeerId(own);
  bo.deck.document.loro.setPeerId(other);
  const run = ada.runOf(1, 'A path');
  const type = ({ deck }: Person, at: number, letters: string) => {
    for (const [order, letter] of Array.from(letters).entries()) {
      insertText(deck, 1, run, at + order, letter);
    }
  };
  const line = ({ texts }: Person) => /A path.*/.exec(texts(1).join('\n'))?.[0];
  type(ada, 6, ' hom');
  meet(ada, bo);
  // Neither hears of the other for a while.
  type(ada, 10, 'e 😀');
  type(bo, 10, ' again');
  meet(ada, bo);
  expect([line(ada), line(bo)]).toEqual(['A path home 😀 again', 'A path home 😀 again']);

  // Whoever has seen a word may write in it.
  type(bo, 9, 'X');
  meet(ada, bo);
  expect([line(ada), line(bo)]).toEqual(['A path hoXme 😀 again', 'A path hoXme 😀 again']);
});
