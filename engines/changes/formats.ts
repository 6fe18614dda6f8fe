import type { Delta, LoroDoc, LoroText } from '../together/loro.ts';
import { ownKey } from './containers.ts';

/**
 * Formats that people lay over letters. Each time has a key of its own, and the latest one of a name counts. So undo
 * takes back just that one: of marks with one key that overlap, the library brings back the wrong ones.
 */
export function layFormat(
  loro: LoroDoc,
  text: LoroText,
  range: { start: number; end: number },
  name: string,
  value: string | undefined,
): void {
  text.mark(range, ownKey(loro, name), value ?? NOTHING);
}

/** Takes away what lies below. */
const NOTHING = false;

/** The text with what counts of its formats. Letters that have the same stand together, however they came to it. */
export function withLatestFormats(text: readonly Delta<string>[]): Delta<string>[] {
  const pieces: { insert: string; attributes?: Attributes }[] = [];
  for (const { insert = '', attributes } of text) {
    const latest = attributes && latestOf(attributes);
    const last = pieces.at(-1);
    if (last && isSame(last.attributes, latest)) last.insert += insert;
    else pieces.push(latest ? { insert, attributes: latest } : { insert });
  }
  return pieces;
}

function isSame(one: Attributes = {}, other: Attributes = {}): boolean {
  const names = Object.keys(one);
  return (
    names.length === Object.keys(other).length && names.every((name) => one[name] === other[name])
  );
}

type Attributes = NonNullable<Delta<string>['attributes']>;

function latestOf(attributes: Attributes): Attributes | undefined {
  const keys = Object.keys(attributes).map((key) => key.split(':'));
  const byName = Map.groupBy(keys, ([name = '']) => name);
  const latest = [...byName].flatMap(([name, all]) => {
    const [last] = all.toSorted(isLater);
    const value = attributes[last?.join(':') ?? ''];
    return value === NOTHING ? [] : [[name, value] as const];
  });
  return latest.length > 0 ? Object.fromEntries(latest) : undefined;
}

const isLater = ([, count, writer = '']: string[], [, other, than = '']: string[]) =>
  Number(other) - Number(count) || (writer > than ? -1 : 1);
