import { readBlock } from '../kinds/blockKinds.ts';
import { shuffled } from './shuffled.ts';
import type { Block } from './block.ts';

// Whoever comes back to a slide finds everything in its place, and what is judged is what was shown: each order follows
// from the block's id and the seed of the play.

/** The numbers of the options that are shown, in their order there. */
export function shownOptions(block: Block, seed: string): number[] {
  const { id, kind, options, multiple, shuffle, sampleN } = block;
  const all = [...options.keys()];
  // Words stand where their sentence has them.
  if (kind === 'hotText' || kind === 'trueFalse') return all;
  const mixed = shuffled(all, `${seed} ${id}`);
  const chosen = new Set(
    sampleN > 0 && sampleN < all.length && !multiple ? sampleOf(block, mixed) : all,
  );
  return (shuffle ? mixed : all).filter((option) => chosen.has(option));
}

/** Of a bank of options one right one, if there is any, and so many others that are wrong. */
function sampleOf({ options, sampleN }: Block, mixed: readonly number[]): number[] {
  const right = mixed.filter((option) => options[option]?.correct).slice(0, 1);
  const wrong = mixed.filter((option) => !options[option]?.correct);
  return [...right, ...wrong.slice(0, Math.max(0, sampleN - right.length))];
}

/** In which order the items of a sorting stand before anybody has moved them: never in the right one. */
export function firstOrder(block: Block, seed: string): string[] {
  const ids = readBlock('sorting', block.data).items.map(({ id }) => id);
  const mixed = shuffled(ids, `${seed} ${block.id}`);
  const isRight = mixed.every((id, at) => id === ids[at]);
  return isRight ? [...mixed.slice(1), ...mixed.slice(0, 1)] : mixed;
}

/** What the right side of a matching is called in an answer: a picture without a text by its source. */
export const rightSide = ({ right, rightImage }: { right: string; rightImage: string }): string =>
  right || rightImage;

/** The pairs whose right sides are offered, each side once. */
export function offeredPairs(block: Block, seed: string): number[] {
  const { pairs } = readBlock('matching', block.data);
  const sides = pairs.map(rightSide);
  const all = [...pairs.keys()].filter((at) => sides[at] && sides.indexOf(sides[at]) === at);
  return block.shuffle ? shuffled(all, `${seed} ${block.id}`) : all;
}
