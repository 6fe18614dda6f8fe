/** Modules that are fetched as one file. */
export interface FileOfModules {
  /** Who needs any of it. */
  users: ReadonlySet<string>;
  modules: readonly string[];
  /** In characters. */
  size: number;
}

/** While a browser waits for one more file, it could have fetched and read so many characters of code. */
const REQUEST = 30_000;

/**
 * Puts modules into few files. One file more costs everybody who needs it a request; one less brings some what they do
 * not need. Two become one where that costs less; `visits` says how often each user comes.
 */
export function fewFiles(
  modules: readonly FileOfModules[],
  visits: (user: string) => number,
): FileOfModules[] {
  const visitsOf = (users: ReadonlySet<string>) =>
    [...users].reduce((sum, user) => sum + visits(user), 0);
  const pairOf = (one: FileOfModules, other: FileOfModules) => {
    const both = visitsOf(one.users.intersection(other.users));
    const inVain =
      one.size * (visitsOf(other.users) - both) + other.size * (visitsOf(one.users) - both);
    return { parts: [one, other], gain: REQUEST * both - inVain };
  };

  const alike = Map.groupBy(modules, ({ users }) => [...users].toSorted().join());
  let files = [...alike.values()].map(joined);
  let pairs = files.flatMap((one, index) =>
    files.slice(index + 1).map((other) => pairOf(one, other)),
  );
  for (;;) {
    pairs = pairs.filter(({ gain }) => gain > 0);
    const best = pairs.reduce<(typeof pairs)[number] | undefined>(
      (most, pair) => (pair.gain > (most?.gain ?? 0) ? pair : most),
      undefined,
    );
    if (!best) break;
    const isApart = (file: FileOfModules) => !best.parts.includes(file);
    const file = joined(best.parts);
    files = files.filter(isApart);
    pairs = pairs.filter(({ parts }) => parts.every(isApart));
    pairs.push(...files.map((other) => pairOf(file, other)));
    files.push(file);
  }
  // What a file imports has more users, and stands before it.
  return files.toSorted((one, other) => other.users.size - one.users.size);
}

const joined = (files: readonly FileOfModules[]): FileOfModules => ({
  users: new Set(files.flatMap(({ users }) => [...users])),
  modules: files.flatMap((file) => file.modules),
  size: files.reduce((sum, { size }) => sum + size, 0),
});
