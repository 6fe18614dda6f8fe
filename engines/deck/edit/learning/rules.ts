import { recordIn, textIn } from '../../../lessons/kinds/members.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import { ROOT } from '../held/heldDeck.ts';
import { NODES, recordsOf } from '../now/learningNow.ts';
import { keyAt, type DeckWriter } from '../writer.ts';
import { putRecord } from './records.ts';

// Slides come, go and move: a rule is held with the keys of those that it speaks of. Whoever plays, edits or stores it reads
// their numbers.

/** What speaks of a slide, and the number that the first one has there. */
const COUNTED_FROM: ReadonlyMap<string, number> = new Map([
  ['goToSlide', 0],
  ['slideVisited', 1],
  ['slideCompleted', 1],
]);

/** In the order of the deck, as players read them. A slide that is gone has the number before the first. */
export const rulesNow = (writer: DeckWriter): LearningRecord[] =>
  heldRules(writer).map((rule) =>
    retold(rule, ['slide', 'index'], (slide, first) => writer.now.indexOf(textIn(slide)) + first),
  );

/** A rule as players read it. One with this id is replaced, and stays in its place. Answers its id. */
export const putRule = (writer: DeckWriter, rule: LearningRecord, id?: string): string =>
  putRecord(
    writer,
    'events',
    withKeys(rule, (slide) => keyAt(writer, slide)),
    id,
  );

/** With the keys of slides. */
export function heldRules(reader: Pick<DeckWriter, 'changes' | 'deck' | 'held'>): LearningRecord[] {
  const changed = reader.changes.get(NODES.events);
  const slides = reader.held.file.read(ROOT)?.kids ?? [];
  // The numbers of the file are those that its slides had there.
  return recordsOf(reader, 'events').map((rule) =>
    Object.hasOwn(changed, textIn(rule['id'])) ? rule : withKeys(rule, (slide) => slides[slide]),
  );
}

/** For another deck, where the same key may name another slide: the others lead nowhere. */
export const onlySlides = (rule: LearningRecord, isKnown: (key: string) => boolean) =>
  retold(rule, ['slide', 'slide'], (slide) => (isKnown(textIn(slide)) ? textIn(slide) : ''));

const withKeys = (rule: LearningRecord, keyOf: (slide: number) => string | undefined) =>
  retold(rule, ['index', 'slide'], (index, first) => keyOf(Number(index) - first));

/** The rule with another member in the place of the one that says which slide is meant, wherever it speaks of one. */
function retold(
  rule: LearningRecord,
  [from, to]: readonly [string, string],
  tell: (value: unknown, first: number) => string | number | undefined,
): LearningRecord {
  return JSON.parse(JSON.stringify(rule), (_, one: unknown) => {
    const record = recordIn(one);
    const first = COUNTED_FROM.get(textIn(record['kind']));
    const told =
      first === undefined || record[from] === undefined ? undefined : tell(record[from], first);
    if (told === undefined) return one;
    return Object.fromEntries(
      Object.entries(record).map(([name, value]) => (name === from ? [to, told] : [name, value])),
    );
  });
}
