import { readable, type DeckFile } from './deckFile.ts';

/** A part of its own within a `.pptx`, which other programs keep and leave alone. */
export const LEARNING_LAYER = 'urn:dovrane:learning';

/** Blocks that stand on slides, variables, the rules that follow them, and chapters. Kept whole, with members that nobody here knows. */
export type LearningRecord = Readonly<Record<string, unknown>>;
/** Records by their ids, by the names of their kinds. */
export type LayerInFile = Readonly<Record<string, Readonly<Record<string, unknown>>>>;

export const learningPartOf = ({
  package: file,
  presentationPart,
}: Pick<DeckFile, 'package' | 'presentationPart'>): string | undefined =>
  file
    .relationships(presentationPart)
    .find(
      ({ type, target, external }) =>
        type === 'customXml' && !external && readable(file, target)?.namespace === LEARNING_LAYER,
    )?.target;

export function learningInFile(deck: DeckFile): LayerInFile {
  const part = learningPartOf(deck);
  const text = part === undefined ? undefined : readable(deck.package, part)?.text;
  try {
    return Object(JSON.parse(text ?? '{}'));
  } catch {
    // Another program has written into it: the slides are there all the same.
    return {};
  }
}

/** In the order in which they were made. */
export const inOrder = (
  entries: Iterable<readonly [id: string, record: unknown]>,
): LearningRecord[] =>
  Array.from(entries, ([id, record]) => ({ record: Object(record), id }))
    .toSorted((one, other) => placeOf(one.record) - placeOf(other.record))
    .map(({ record, id }) => ({ ...record, id, order: undefined }));

export const placeOf = ({ order }: LearningRecord): number => Number(order ?? 0);
