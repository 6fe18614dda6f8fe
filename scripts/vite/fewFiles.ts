/** Modules that are fetched as one file. */
export interface FileOfModules {
  /** Who needs any of it. */
  users: ReadonlySet<string>;
  modules: readonly string[];
  /** In characters. */
  size: number;
  /** Modules that come along with it. */
  imports?: readonly string[];
  /** Only files with the same number become one; higher ones stand first. */
  apart?: number;
}

/** While a browser waits for one more file, it could have fetched and read so many characters of code. */
const REQUEST = 30_000;

/** A bit for each user. */
type Users = bigint;

interface Draft extends Required<FileOfModules> {
  /** Who fetches it, also those who only need what imports it. */
  fetchedBy: Users;
}

interface Pair {
  parts: readonly [Draft, Draft];
  gain: number;
}

/**
 * Puts modules into few files. One file more costs everybody who needs it a request; one less brings some what they do
 * not need, together with all that this imports. Two become one where that costs less; `visits` says how often each user
 * comes.
 */
export function fewFiles(
  modules: readonly FileOfModules[],
  visits: (user: string) => number,
): FileOfModules[] {
  const { usersOf, visitsOf } = countUsers(visits);
  const places = new Map<string, Draft>();

  function draftOf(parts: readonly FileOfModules[]): Draft {
    const users = new Set(parts.flatMap((part) => [...part.users]));
    const draft = {
      users,
      modules: parts.flatMap((part) => part.modules),
      size: parts.reduce((sum, { size }) => sum + size, 0),
      imports: [...new Set(parts.flatMap(({ imports = [] }) => imports))],
      apart: parts[0]?.apart ?? 0,
      fetchedBy: usersOf(users),
    };
    for (const id of draft.modules) places.set(id, draft);
    return draft;
  }

  /** The file, and all that is fetched with it. */
  function withImports(file: Draft): Set<Draft> {
    const found = new Set([file]);
    // A set hands out what is added while it is read.
    for (const { imports } of found)
      for (const id of imports) {
        const imported = places.get(id);
        if (imported) found.add(imported);
      }
    return found;
  }

  /** What a file costs people who do not need it. */
  const inVain = (file: Draft, users: Users) =>
    users === 0n
      ? 0
      : withImports(file)
          .values()
          .reduce((sum, { size, fetchedBy }) => sum + size * visitsOf(users & ~fetchedBy), 0);

  function pairOf(one: Draft, other: Draft): Pair {
    const parts = [one, other] as const;
    const gain = REQUEST * visitsOf(one.fetchedBy & other.fetchedBy);
    const [more, less] = [other.fetchedBy & ~one.fetchedBy, one.fetchedBy & ~other.fetchedBy];
    // Most cost too much by their own size already.
    if (gain <= one.size * visitsOf(more) + other.size * visitsOf(less)) return { parts, gain: 0 };
    return { parts, gain: gain - inVain(one, more) - inVain(other, less) };
  }

  const alike = Map.groupBy(modules, ({ users, apart }) =>
    [apart, ...[...users].toSorted()].join(),
  );
  let files = [...alike.values()].map(draftOf);
  const pairsOf = (file: Draft, others: readonly Draft[]) =>
    others
      .filter((other) => other !== file && other.apart === file.apart)
      .map((other) => pairOf(file, other))
      .filter(({ gain }) => gain > 0);
  let pairs = files.flatMap((file, index) => pairsOf(file, files.slice(index + 1)));
  while (pairs.length > 0) {
    const { parts } = pairs.reduce((best, pair) => (pair.gain > best.gain ? pair : best));
    const file = draftOf(parts);
    file.fetchedBy = parts[0].fetchedBy | parts[1].fetchedBy;
    const changed = new Set<Draft>([...parts, file]);
    for (const imported of withImports(file)) {
      const fetchedBy = imported.fetchedBy | file.fetchedBy;
      if (fetchedBy !== imported.fetchedBy) changed.add(imported);
      imported.fetchedBy = fetchedBy;
    }
    files = [...files.filter((one) => !parts.includes(one)), file];
    pairs = pairs.filter((pair) => !pair.parts.some((part) => changed.has(part)));
    const again = files.filter((one) => changed.has(one));
    const others = files.filter((one) => !changed.has(one));
    for (const [index, one] of again.entries())
      pairs.push(...pairsOf(one, [...others, ...again.slice(index + 1)]));
  }
  // What a file imports stands before it.
  const depth = new Map(files.map((file) => [file, withImports(file).size]));
  return files.toSorted(
    (one, other) =>
      other.apart - one.apart ||
      (depth.get(one) ?? 0) - (depth.get(other) ?? 0) ||
      other.users.size - one.users.size,
  );
}

function countUsers(visits: (user: string) => number) {
  const names: string[] = [];
  const counted = new Map<Users, number>();
  return {
    usersOf(users: ReadonlySet<string>): Users {
      for (const user of users) if (!names.includes(user)) names.push(user);
      return names.reduce(
        (all, user, at) => (users.has(user) ? all | (1n << BigInt(at)) : all),
        0n,
      );
    },
    visitsOf(users: Users): number {
      const known = counted.get(users);
      if (known !== undefined) return known;
      const sum = names.reduce(
        (all, user, at) => all + ((users >> BigInt(at)) & 1n ? visits(user) : 0),
        0,
      );
      counted.set(users, sum);
      return sum;
    },
  };
}
