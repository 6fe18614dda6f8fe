import type { XmlElement } from '../../office/xmlNodes.ts';
import { lineByLine } from '../../pages/mergeTexts.ts';
import { changesOf } from '../../together/changesOf.ts';
import { W } from '../file/names.ts';
import { blockKey } from './blockKey.ts';

/** The blocks of one version, with what tells whether they differ from those of another. */
export interface Version {
  blocks: readonly XmlElement[];
  keys: readonly string[];
}

export const versionOf = (blocks: readonly XmlElement[]): Version => ({
  blocks,
  keys: blocks.map(blockKey),
});

/** A paragraph that two have changed, by its place in what they began with and in what each made of it. */
export interface Both {
  before: number;
  own: number;
  other: number;
}

export interface BothChanged {
  paragraphs: readonly Both[];
  /** Empty paragraphs in whose place both have written: what either wrote are paragraphs of their own. */
  filled: ReadonlySet<number>;
}

export function bothChanged(before: Version, own: Version, other: Version): BothChanged {
  const [ours, theirs] = [heirsOf(before, own), heirsOf(before, other)];
  const paragraphs: Both[] = [];
  const filled = new Set<number>();
  for (const [place, mine] of ours) {
    const their = theirs.get(place);
    if (their === undefined) continue;
    if (isEmpty(before.blocks[place])) filled.add(place);
    else if (mine !== null && their !== null && own.keys[mine] !== other.keys[their]) {
      paragraphs.push({ before: place, own: mine, other: their });
    }
  }
  return { paragraphs, filled };
}

const isEmpty = (block: XmlElement | undefined) =>
  block?.is(W, 'p') === true &&
  block.text === '' &&
  block.elements().every((one) => one.is(W, 'pPr') || one.elements().every(isNothing));
const isNothing = (element: XmlElement) => element.is(W, 'rPr') || element.is(W, 't');

/** What has become of each changed paragraph; null where nobody can tell. */
function heirsOf(before: Version, now: Version): Map<number, number | null> {
  const heirs = new Map<number, number | null>();
  let growth = 0;
  for (const { from, gone, put } of changesOf(before.keys, now.keys)) {
    let place = from + growth;
    growth += put.length - gone.length;
    const texts = {
      from,
      gone: textsOf(before.blocks.slice(from, from + gone.length)),
      put: textsOf(now.blocks.slice(place, place + put.length)),
    };
    const isOne = gone.length === 1 && put.length === 1;
    for (const change of isOne ? [texts] : lineByLine(texts)) {
      const isHeir =
        change.gone.length === 1 &&
        change.put.length === 1 &&
        [before.blocks[change.from], now.blocks[place]].every((block) => block?.is(W, 'p'));
      for (const [more] of change.gone.entries()) {
        heirs.set(change.from + more, isHeir ? place : null);
      }
      place += change.put.length;
    }
  }
  return heirs;
}

const textsOf = (blocks: readonly XmlElement[]) => blocks.map(({ text }) => text);
