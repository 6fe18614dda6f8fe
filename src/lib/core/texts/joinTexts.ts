import type { Dictionary } from '@dovrane/ui/languages/translation.ts';

type Joined<Parts extends readonly Dictionary[]> = Parts extends readonly [
  infer First,
  ...infer Rest extends readonly Dictionary[],
]
  ? First & Joined<Rest>
  : unknown;

/** Makes one dictionary of several, key by key: a group such as "chat" may stand in each of them. */
export function joinTexts<const Parts extends readonly Dictionary[]>(
  ...parts: Parts
): Joined<Parts>;
export function joinTexts(...parts: Dictionary[]): Dictionary {
  return parts.reduce(joinTwo);
}

function joinTwo(one: Dictionary, other: Dictionary): Dictionary {
  const both: Record<string, string | Dictionary> = { ...one };
  for (const [name, added] of Object.entries(other)) {
    const there = both[name];
    both[name] =
      typeof there === 'object' && typeof added === 'object' ? joinTwo(there, added) : added;
  }
  return both;
}
