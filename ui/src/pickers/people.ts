import { cycleIndex } from '../text/cycleIndex.ts';

export interface Person {
  id: string;
  name: string;
  /** Tells people with the same name apart, such as an address. */
  secondary?: string | undefined;
}

/** A choice: a person, or nobody. */
export type PersonEntry = { kind: 'person'; person: Person } | { kind: 'none' };

export function entriesOf(people: readonly Person[], withNone: boolean): PersonEntry[] {
  const entries: PersonEntry[] = people.map((person) => ({ kind: 'person', person }));
  return withNone ? [...entries, { kind: 'none' }] : entries;
}

export const entryKey = (entry: PersonEntry): string =>
  entry.kind === 'none' ? 'none' : `person_${entry.person.id}`;

/** Null is the id of nobody; undefined is no choice yet. */
export const isPicked = (entry: PersonEntry, id: string | null | undefined): boolean =>
  entry.kind === 'none' ? id === null : entry.person.id === id;

export type PickerAction =
  | { kind: 'move'; at: number }
  | { kind: 'pick'; at: number }
  | { kind: 'clear' }
  | { kind: 'pass' };

/** What a key means for a list of so many entries below the field that it is pressed in. */
export function pickerKey(
  key: string,
  active: number,
  count: number,
  mayClear: boolean,
): PickerAction {
  if (key === 'ArrowDown' || key === 'ArrowUp') {
    return { kind: 'move', at: cycleIndex(active, count, key) };
  }
  if (key === 'Enter' && active >= 0 && active < count) return { kind: 'pick', at: active };
  return key === 'Escape' && mayClear ? { kind: 'clear' } : { kind: 'pass' };
}
