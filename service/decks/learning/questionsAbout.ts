import type { BlockRecord } from '@dovrane/engines/lessons/kinds/blockKinds.ts';

/** What a slide says. */
export interface SlideSaid {
  key: string;
  title: string;
  points: readonly string[];
}

export interface SlideQuestion {
  /** The slide that explains it. */
  key: string;
  kind: 'mcq' | 'fillBlank';
  members: Partial<BlockRecord<'mcq'>> | Partial<BlockRecord<'fillBlank'>>;
}

interface Words {
  /** Which point belongs to this title. */
  asks: (title: string) => string;
  /** Where another point belongs. */
  belongs: (title: string) => string;
}

const MOST = 8;
const WRONG = 3;
const SHARED = { points: 1, allowRetry: true, maxAttempts: 2 };

/** A question about each slide that says enough, out of its own words. */
export function questionsAbout(all: readonly SlideSaid[], words: Words): SlideQuestion[] {
  const slides = withOwnPoints(all);
  const said = slides.flatMap(({ title, points }) => points.map((text) => ({ text, title })));
  return slides
    .flatMap(({ key, title, points }, at) => {
      const [right] = points;
      if (right === undefined || title === '') return [];
      // Each begins elsewhere, so that not every question has the same wrong answers.
      const others = [...said.slice(at), ...said.slice(0, at)].filter((one) => one.title !== title);
      const wrong = others.slice(0, WRONG);
      return wrong.length > 0
        ? choice(key, { title, right, wrong }, words)
        : (blank(key, right) ?? []);
    })
    .slice(0, MOST);
}

/** What stands on several slides, such as a line at their foot, tells none of them apart. */
function withOwnPoints(slides: readonly SlideSaid[]): SlideSaid[] {
  const lines = slides.flatMap(({ title, points }) => [title, ...new Set(points)]);
  const times = Map.groupBy(lines, (line) => line);
  return slides.map((slide) => ({
    ...slide,
    points: [...new Set(slide.points)].filter((point) => times.get(point)?.length === 1),
  }));
}

function choice(
  key: string,
  said: { title: string; right: string; wrong: readonly { text: string; title: string }[] },
  { asks, belongs }: Words,
): SlideQuestion {
  const { title, right, wrong } = said;
  const options = [
    { text: right, correct: true, feedback: '' },
    ...wrong.map((one) => ({ text: one.text, correct: false, feedback: belongs(one.title) })),
  ];
  const members = { question: asks(title), options, shuffle: true, ...SHARED };
  return { key, kind: 'mcq', members };
}

/** Leaves out the longest word of a sentence. */
function blank(key: string, sentence: string): SlideQuestion | undefined {
  const found = sentence.match(/[\p{L}\p{N}][\p{L}\p{N}\p{M}'’-]*/gu) ?? [];
  const word = found.toSorted((one, other) => other.length - one.length)[0];
  if (word === undefined || found.length < 2 || /[{}]/.test(sentence)) return undefined;
  const blanks = [
    { id: 'b1', correct: [word], caseSensitive: false, dropdown: false, options: [] },
  ];
  const template = sentence.replace(word, '{{b1}}');
  return { key, kind: 'fillBlank', members: { template, blanks, ...SHARED } };
}
