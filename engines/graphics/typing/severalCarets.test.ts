import { expect, test } from 'vitest';
import { editAtCarets } from './severalCarets.ts';

/** "|" is the caret at which somebody types, "¦" one of the others. */
function typeIn(written: string, back: number, ahead: number, letters: string): string {
  const text = written.replaceAll(/[|¦]/g, '');
  const places = [...written.matchAll(/[|¦]/g)].map(({ 0: sign, index }, at) => {
    return { sign, place: index - at };
  });
  const caret = places.find(({ sign }) => sign === '|')?.place ?? 0;
  const others = places.flatMap(({ sign, place }) => (sign === '¦' ? [place] : []));
  const edit = { start: caret - back, end: caret + ahead, text: letters };
  const done = editAtCarets(text, edit, { start: caret, end: caret }, others);
  const now = done.edits.reduce(
    (text, { start, end, text: letters }) => text.slice(0, start) + letters + text.slice(end),
    text,
  );
  const signs = [[done.caret, '|'] as const, ...done.others.map((place) => [place, '¦'] as const)];
  return signs
    .toSorted(([one], [other]) => other - one)
    .reduce((text, [place, sign]) => text.slice(0, place) + sign + text.slice(place), now);
}

test.each([
  ['letters', 'ein¦ zwei| drei¦', 0, 0, 'é!', 'einé!¦ zweié!| dreié!¦'],
  ['a letter back, whatever it is made of', 'ab| cde\u0301¦ f👍🏽¦', 1, 0, '', 'a| cd¦ f¦'],
  ['a letter ahead', '|ab ¦👍🏽c', 0, 1, '', '|b ¦c'],
  ['more than there is', '¦a bc|', 1, 0, '', '¦a b|'],
  ['side by side', 'ab¦c|d', 1, 0, '', 'a|d'],
])('%s at several carets', (_, before, back, ahead, letters, after) => {
  expect(typeIn(before, back, ahead, letters)).toBe(after);
});
