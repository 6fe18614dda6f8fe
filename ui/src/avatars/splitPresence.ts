/** The people to show and those behind the menu; at least one is always shown. */
export function splitPresence<Person>(
  people: readonly Person[],
  max: number,
): { shown: Person[]; rest: Person[] } {
  const room = Math.max(1, Math.trunc(max));
  return { shown: people.slice(0, room), rest: people.slice(room) };
}
