/** Lists that a person puts in order. Places count from 0; what changes nothing gives the list itself. */

export function insertAt<Entry>(list: readonly Entry[], at: number, entry: Entry): Entry[] {
  return list.toSpliced(at, 0, entry);
}

export function removeAt<Entry>(list: readonly Entry[], at: number): Entry[] {
  return list.toSpliced(at, 1);
}

/** The entry ends up at the place `to`. */
export function moveTo<Entry>(list: readonly Entry[], from: number, to: number): readonly Entry[] {
  const entry = list[from];
  if (entry === undefined || from === to || to < 0 || to >= list.length) return list;
  return removeAt(list, from).toSpliced(to, 0, entry);
}

/** The entry ends up just before the one that now stands at `before`. */
export function moveBefore<Entry>(
  list: readonly Entry[],
  from: number,
  before: number,
): readonly Entry[] {
  return moveTo(list, from, from < before ? before - 1 : before);
}

export function newId(kind: 'slide' | 'item' | 'part'): string {
  return `${kind}_${crypto.randomUUID().slice(0, 8)}`;
}
