/**
 * Gives `next` with every part that equals its counterpart in `previous` replaced by that one. A
 * page that compares by identity then draws only what has changed.
 */
export function shareStructure<Value>(previous: unknown, next: Value): Value;
export function shareStructure(previous: unknown, next: unknown): unknown {
  if (Object.is(previous, next)) return next;
  if (Array.isArray(previous) && Array.isArray(next)) return shareList(previous, next);
  return isPlain(previous) && isPlain(next) ? shareRecord(previous, next) : next;
}

function shareList(previous: readonly unknown[], next: readonly unknown[]): readonly unknown[] {
  let byKey: ReadonlyMap<unknown, unknown> | undefined;
  const counterpartOf = (element: unknown, index: number) => {
    const beside = previous[index];
    const key = stableKeyOf(element);
    // Most elements stay where they are, so the others are looked up only when one has moved.
    if (key === undefined || stableKeyOf(beside) === key) return beside;
    byKey ??= new Map(previous.map((one) => [stableKeyOf(one), one]));
    return byKey.get(key) ?? beside;
  };
  let same = next.length === previous.length;
  const shared = next.map((element, index) => {
    if (element === previous[index]) return element;
    const one = shareStructure(counterpartOf(element, index), element);
    same &&= one === previous[index];
    return one;
  });
  return same ? previous : shared;
}

function shareRecord(previous: PlainRecord, next: PlainRecord): PlainRecord {
  const names = Object.keys(next);
  let same = names.length === Object.keys(previous).length;
  // Most parts are the very same already, and then nothing has to be copied.
  let shared: PlainRecord = next;
  for (const name of names) {
    const part = shareStructure(previous[name], next[name]);
    same &&= part === previous[name] && Object.hasOwn(previous, name);
    if (part === next[name]) continue;
    if (shared === next) shared = { ...next };
    shared[name] = part;
  }
  return same ? previous : shared;
}

type PlainRecord = Record<string, unknown>;

function isPlain(value: unknown): value is PlainRecord {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** What an element of a list is known by, wherever it moves to. */
function stableKeyOf(element: unknown): unknown {
  if (!isPlain(element)) return undefined;
  const { feedKey, key, kind, id } = element;
  return feedKey ?? key ?? (id === undefined ? undefined : `${String(kind)}:${String(id)}`);
}
