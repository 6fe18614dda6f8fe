import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { findMatches } from '@dovrane/engines/text/findMatches.ts';
import type { Stretch } from '../review/stretches.ts';

interface SearchedParagraph {
  text: string;
  /** Without capitals, letter by letter. */
  folded: string;
  runs: { run: number; length: number }[];
}

/** Scenes stay the same as long as their slides do. */
const known = new WeakMap<readonly SceneShape[], SearchedParagraph[]>();

const fold = (text: string) => Array.from(text, small).join('');

/** Some letters become two: then places would be others. */
function small(letter: string): string {
  const folded = letter.toLowerCase();
  return folded.length === letter.length ? folded : letter;
}

/** The text of a slide as searches need it; made once for each state of the slide. */
export function searchedText({ shapes }: SlideScene): SearchedParagraph[] {
  const held = known.get(shapes);
  if (held) return held;
  let run = 0;
  const paragraphs = shapes.flatMap(({ paras = [], img }) =>
    paras.flatMap((looks): SearchedParagraph[] => {
      const runs = looks.map(({ t }) => ({ run: run++, length: Array.from(t).length }));
      const text = looks.map(({ t }) => t).join('');
      return text === '' || img ? [] : [{ text, folded: fold(text), runs }];
    }),
  );
  known.set(shapes, paragraphs);
  return paragraphs;
}

/** Each place with these words, as stretches of the runs that it lies in: a word can change its look in the middle. */
export function findInSlide(scene: SlideScene, query: string, matchCase: boolean): Stretch[][] {
  const needle = matchCase ? query : fold(query);
  return searchedText(scene).flatMap(({ text, folded, runs }) => {
    const searched = matchCase ? text : folded;
    if (!searched.includes(needle)) return [];
    return findMatches(searched, needle, { matchCase: true }).map(({ from, to }) =>
      stretchesOf(runs, from, to),
    );
  });
}

function stretchesOf(runs: SearchedParagraph['runs'], from: number, to: number): Stretch[] {
  let before = 0;
  return runs.flatMap(({ run, length }) => {
    const [start, end] = [Math.max(0, from - before), Math.min(length, to - before)];
    before += length;
    return start < end ? [{ run, start, len: end - start }] : [];
  });
}
