/** Which right side each left one was joined to, both by the places of their pairs; the latest stands last. */
export type Matches = ReadonlyMap<number, number>;

/** Each side goes with one other, so what either was joined to before comes off. */
export const joined = (matches: Matches, left: number, right: number): Matches =>
  new Map([
    ...[...matches].filter(([one, other]) => one !== left && other !== right),
    [left, right],
  ]);
