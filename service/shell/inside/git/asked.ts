import type { ProgramPlace } from '../../hooks.ts';
import type { Repository } from './repository.ts';

export interface Given {
  repository: Repository;
  asked: Asked;
  place: ProgramPlace;
}

/** Answers what is printed. */
export type GitCommand = (given: Given) => Promise<string>;

/** What stands behind the name of a command. */
export interface Asked {
  words: readonly string[];
  /** What follows "--", or all words where nothing else can stand. */
  paths: readonly string[];
  /** Whether one of these options is there, such as "a" or "all". */
  has(...names: string[]): boolean;
  /** What was said with the option, each time. */
  values(...names: string[]): string[];
}

/** `withValue` are the options that are followed by one. */
export function readAsked(args: readonly string[], withValue: readonly string[]): Asked {
  const options: { name: string; value: string }[] = [];
  const words: string[] = [];
  const end = args.indexOf('--');
  const left = end === -1 ? [...args] : args.slice(0, end);
  for (let arg = left.shift(); arg !== undefined; arg = left.shift()) {
    const [, long, said] = /^--([\w-]+)(?:=(.*))?$/s.exec(arg) ?? [];
    if (long !== undefined) {
      const value = said ?? (withValue.includes(long) ? left.shift() : undefined);
      options.push({ name: long, value: value ?? '' });
    } else if (/^-\d+$/.test(arg)) options.push({ name: 'n', value: arg.slice(1) });
    else if (/^-\w/.test(arg)) {
      // "-am words" are two options, and the last one has the value.
      const letters = arg.slice(1).split('');
      const at = letters.findIndex((letter) => withValue.includes(letter));
      const plain = at === -1 ? letters : letters.slice(0, at);
      for (const name of plain) options.push({ name, value: '' });
      const name = letters[at];
      if (name !== undefined) {
        options.push({ name, value: letters.slice(at + 1).join('') || (left.shift() ?? '') });
      }
    } else words.push(arg);
  }
  const values = (...names: string[]) =>
    options.flatMap(({ name, value }) => (names.includes(name) ? value : []));
  return {
    words,
    paths: end === -1 ? words : args.slice(end + 1),
    has: (...names) => values(...names).length > 0,
    values,
  };
}
