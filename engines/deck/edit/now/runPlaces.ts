import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SceneRun, SlideScene } from '../../scene.ts';
import type { PiecePlace } from './writeBody.ts';

/** A stretch of a run: where its letters are held, and how many of them the scene shows. */
export interface Span {
  from: number;
  to: number;
  shown: number;
  isThing: boolean;
}

/** The letters of a scene's run in the text that holds them. */
export interface RunPlace {
  node: string;
  /** The shape that shows it, and its paragraph there. */
  shape: number;
  paragraph: number;
  spans: Span[];
}

export type Letters = [run: SceneRun, piece: XmlElement, count: number];
export type HeldPieces = ReadonlyMap<XmlElement, PiecePlace & { node: string }>;

/** The places of a slide's runs, in the order in which scenes number them; nothing for those that nobody can change. */
export function runPlaces(
  scene: SlideScene,
  letters: readonly Letters[],
  pieces: HeldPieces,
): (RunPlace | undefined)[] {
  const byRun = Map.groupBy(letters, ([run]) => run);
  return scene.shapes.flatMap(({ paras = [] }, shape) =>
    paras.flatMap((runs, paragraph) =>
      runs.map((run) => {
        const held = (byRun.get(run) ?? []).map(([, piece, shown]) => ({
          shown,
          place: pieces.get(piece),
        }));
        const node = held[0]?.place?.node;
        if (node === undefined) return undefined;
        const spans = held.flatMap(({ place, shown }) => {
          if (place?.node !== node) return [];
          return [{ from: place.from, to: place.to, isThing: place.isThing, shown }];
        });
        return { node, shape, paragraph, spans };
      }),
    ),
  );
}

/**
 * Where a letter of a run is held: before it, or, behind the last one, after that one, with the span that new letters
 * there belong to. `text` is the node's.
 */
export function placeIn(
  { spans }: RunPlace,
  at: number,
  text: string,
): { at: number; span: Span } | undefined {
  let left = Math.max(0, at);
  for (const span of spans) {
    const letters = text.slice(span.from, span.to);
    const count = span.isThing ? span.shown : lengthOf(letters);
    if (left <= count || span === spans.at(-1)) {
      if (!span.isThing) return { at: span.from + unitsOf(letters, left), span };
      return { at: left < count ? span.from : span.to, span };
    }
    left -= count;
  }
  return undefined;
}

/** The held stretches of so many letters. What is no letter goes as a whole. */
export function stretchesOf(
  { spans }: RunPlace,
  [from, to]: [number, number],
  text: string,
): [number, number][] {
  const found: [number, number][] = [];
  let start = 0;
  for (const span of spans) {
    const letters = text.slice(span.from, span.to);
    const count = span.isThing ? span.shown : lengthOf(letters);
    const [first, last] = [Math.max(from - start, 0), Math.min(to - start, count)];
    start += count;
    if (first >= last) continue;
    if (span.isThing) found.push([span.from, span.to]);
    else found.push([span.from + unitsOf(letters, first), span.from + unitsOf(letters, last)]);
  }
  return found;
}

export const textOfRun = ({ spans }: RunPlace, text: string): string =>
  spans.map((span) => (span.isThing ? '' : text.slice(span.from, span.to))).join('');

/** Runs stay where their letters are when others come or go before them. */
export function moveRuns(
  runs: readonly (RunPlace | undefined)[],
  node: string,
  { at, removed, added }: { at: number; removed: number; added: number },
  written?: Span,
): void {
  const end = at + removed;
  const moved = (place: number, isEnd: boolean, isOwn: boolean) => {
    if (place > end || (place === end && removed > 0)) return place + added - removed;
    if (place > at) return at;
    // At the very place where letters come, only the span that they were written into takes them.
    if (place === at && added > 0) return isEnd === isOwn ? place + added : place;
    return place;
  };
  for (const run of runs) {
    if (run?.node !== node) continue;
    for (const span of run.spans) {
      const isOwn = span === written;
      const [from, to] = [span.from, span.to];
      span.from = moved(from, false, isOwn);
      span.to = Math.max(span.from, moved(to, true, isOwn));
    }
  }
}

/** In letters. */
export const lengthOf = (text: string) => Array.from(text).length;
const unitsOf = (text: string, letters: number) => [...text].slice(0, letters).join('').length;
