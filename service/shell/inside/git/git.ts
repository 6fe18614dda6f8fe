/*
 * Runs one git command line and turns its outcome into output and an exit code. Options before the
 * command are taken off first, then the command is looked up, the repository around the folder is
 * opened, and the action gets the parsed rest. Whatever is thrown on the way ends as a "fatal:"
 * message with code 128.
 */
import { posix } from 'node:path';
import type { OwnProgram } from '../../hooks.ts';
import { readAsked, type GitCommand } from './asked.ts';
import { add, commit, config, diff, log, status } from './commits.ts';
import { reasonOf } from './reasons.ts';
import { clone, pull, push } from './remotes.ts';
import { findRepository, openRepository } from './repository.ts';

interface Known {
  act: GitCommand;
  /** Options that are followed by a value. */
  withValue?: readonly string[];
  /** The repository stays as it is. */
  onlyReads?: true;
}

/**
 * An option missing from withValue does not take the next word: without "m", the message in
 * "commit -m words" would be read as a path.
 */
const COMMANDS: Readonly<Record<string, Known>> = {
  pull: { act: pull },
  push: { act: push, withValue: ['o'] },
  add: { act: add },
  commit: { act: commit, withValue: ['m', 'message'] },
  status: { act: status, onlyReads: true },
  diff: { act: diff, withValue: ['U'], onlyReads: true },
  log: { act: log, withValue: ['n', 'max-count', 'format', 'pretty'], onlyReads: true },
  config: { act: config },
};

/** Works on a repository whose files are those of the conversation. */
export const git: OwnProgram = async (args, place) => {
  const { cwd, name, rest } = startOf(args, place.cwd);
  const here = { ...place, cwd };
  try {
    // Stands apart because there is no repository to find yet; clone opens and saves its own.
    if (name === 'clone') return { stdout: await clone(here, rest), exitCode: 0 };
    // A plain lookup would also find inherited names such as "toString".
    const known = Object.hasOwn(COMMANDS, name) ? COMMANDS[name] : undefined;
    if (!known) {
      const all = ['clone', ...Object.keys(COMMANDS)].join(', ');
      return { stderr: `git: There is no “${name}” here, but ${all}.\n`, exitCode: 1 };
    }
    const dir = await findRepository(place.files, cwd);
    if (dir === undefined) {
      return { stderr: 'fatal: This folder belongs to no repository.\n', exitCode: 128 };
    }
    const repository = await openRepository(place.files, dir);
    const asked = readAsked(rest, known.withValue ?? []);
    try {
      return { stdout: await known.act({ repository, asked, place: here }), exitCode: 0 };
    } finally {
      // Saves after a failure too: a pull that ends in conflicts throws, yet its merge marker has
      // to last until the next commit.
      if (!known.onlyReads) await repository.save();
    }
  } catch (error) {
    return { stderr: `fatal: ${reasonOf(error)}\n`, exitCode: 128 };
  }
};

/** What stands before the command: `-C folder`, `-c name=value`, `--no-pager`. */
function startOf(args: readonly string[], from: string) {
  let cwd = from;
  let at = 0;
  for (; args[at]?.startsWith('-'); at += 1) {
    if (args[at] === '-C') cwd = posix.resolve(cwd, args[at + 1] ?? '');
    // Skips the value as well. In "-C app -c a=b status -s", the name is "status" and the rest is
    // "-s"; a second -C starts from the first.
    if (args[at] === '-C' || args[at] === '-c') at += 1;
  }
  return { cwd, name: args[at] ?? '', rest: args.slice(at + 1) };
}
