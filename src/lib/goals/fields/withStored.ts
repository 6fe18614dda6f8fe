/** The values that a form offers, and the stored one among them: the next save would lose it otherwise. */
export const withStored = (offered: readonly number[], stored: number): number[] =>
  [...new Set([...offered, stored])].toSorted((one, other) => one - other);
