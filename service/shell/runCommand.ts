/*
 * Hands a command to a closed process, answers what that process asks while the command runs, and
 * turns its last answer into an outcome. The process gets paths, sizes and times at first, and
 * contents when it asks for them. Whatever it sends is parsed with a schema before use, and
 * printed text, refusals and reasons pass through `cleanPrinted` on their way out.
 */
import { join } from 'node:path';
import * as v from 'valibot';
import { isIgnoredWorkspacePath } from '#lib/bridge/wire/workspaceFiles.ts';
import { openClosedProcesses } from '../common/closedProcess.ts';
import { keepContent, readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { readWholeFile } from '../reading/fileReader.ts';
import { listFiles, type StoredFile, type Workspace } from '../threads/threadFiles.ts';
import { changesOf, type Changes } from './changes.ts';
import type { CommandHooks, StartingProgram } from './hooks.ts';
import { hintFor } from './hints.ts';
import { answerRequest } from './requests.ts';
import type { CommandDone, CommandTask } from './inside/task.ts';
import { withScripts } from './scripts.ts';

const MEMORY_MB = 512;
const shells = openClosedProcesses<CommandTask>(join(import.meta.dirname, 'inside/shellTask.ts'), {
  memory: MEMORY_MB,
});

/**
 * `ok` says that the command came to its end by itself, so one that failed with exit code 1 is
 * still `ok: true`.
 */
export type CommandOutcome =
  | { ok: true; output: string; exitCode: number; changes: Changes; hasReached: boolean }
  /** The command was ended. */
  | { ok: false; why: string };

interface Limits {
  /** In milliseconds. */
  longest: number;
  stopped: AbortSignal;
}

/**
 * Runs a command over the files of a conversation, in a process that sees nothing else. What it changes waits in the
 * outcome until somebody stores it.
 */
export async function runCommand(
  service: Service,
  workspace: Workspace,
  command: string,
  hooks: CommandHooks,
  { longest, stopped }: Limits,
): Promise<CommandOutcome> {
  // The files that the command may see, by path. Reading is answered from this same list, so a
  // path that was left out here cannot be read by asking for it.
  const files = new Map<string, StoredFile>();
  for (const file of listFiles(service, workspace, { repositories: true })) {
    if (!isIgnoredWorkspacePath(file.path)) files.set(file.path, file);
  }
  const signal = AbortSignal.any([stopped, service.stopping]);
  let hasReached = false;
  // In `env` a value from `valuesNamedIn` replaces one of the same name from `hooks.env`, since it
  // is spread later. `isHeld` spares the process a question before each program where no hook
  // would answer it.
  const task: CommandTask = {
    command,
    files: [...files.values()].map(({ path, size, writtenAt }) => ({ path, size, writtenAt })),
    env: {
      ...hooks.env,
      ...hooks.valuesNamedIn?.(withScripts(service, command, files.values())),
    },
    isHeld: hooks.mayStart !== undefined,
    longest,
  };
  const done = await shells.run(task, {
    longest,
    stopped: signal,
    answers: {
      // The answer has one entry for each path, in the order asked, with undefined for a path that
      // is not on the list.
      read: (given) =>
        v.parse(v.array(v.string()), given).map((path) => {
          const file = files.get(path);
          return file && readContent(service, file.sha256);
        }),
      mayStart: (given) => hooks.mayStart?.(v.parse(startingSchema, given)),
      request(given) {
        // Set before the request is checked, so one that is refused counts as well.
        hasReached = true;
        return answerRequest(given, hooks, signal);
      },
      refuseFile: (given) => hooks.refuseFile?.(v.parse(fileSchema, given)),
      text: (given) => textIn(service, v.parse(bytes, given), signal),
    },
  });
  const clean = (text: string) => hooks.cleanPrinted?.(text) ?? text;
  if (!done.ok) return { ok: false, why: clean(whyEnded(done.why, longest)) };
  const said: CommandDone = v.parse(doneSchema, done.answer);
  const changes = changesOf(service, said, files, hooks);
  return {
    ok: true,
    exitCode: said.exitCode,
    output: outputOf(said, clean),
    changes: { ...changes, refused: changes.refused.map(clean) },
    hasReached,
  };
}

const startingSchema: v.GenericSchema<unknown, StartingProgram> = v.object({
  name: v.string(),
  args: v.array(v.string()),
});

const bytes = v.instance(Uint8Array);
const fileSchema = v.object({ path: v.string(), bytes });
const doneSchema = v.object({
  stdout: v.string(),
  stderr: v.string(),
  exitCode: v.number(),
  printed: v.number(),
  written: v.array(
    v.union([
      v.object({ path: v.string(), bytes }),
      v.object({ path: v.string(), from: v.string() }),
    ]),
  ),
  removed: v.array(v.string()),
});

/**
 * The reader works on kept content, so the bytes are stored first. The text that comes back ends
 * with a line break; what cannot be read is thrown as an error with the code of the reader.
 */
async function textIn(
  service: Service,
  content: Uint8Array,
  stopped: AbortSignal,
): Promise<string> {
  const read = await readWholeFile(service, keepContent(service, content), stopped);
  if (!read.ok) throw new Error(`No text can be read there (${read.code})`);
  return `${read.lines.join('\n')}\n`;
}

/** The model reads no more of it. */
const MOST_SHOWN = 30_000;
const MOST_ERRORS = 5_000;

function outputOf(
  { stdout, stderr, printed, exitCode }: CommandDone,
  clean: (text: string) => string,
): string {
  // Cleaned before it is cut: a secret that lies across letter 30,000 would lose its end in the
  // cut, and the half that remains would no longer be recognized.
  const cut = clean(stdout).slice(0, MOST_SHOWN);
  // With 40,000 letters printed, 30,000 are shown and the note follows. With 200 printed that
  // cleaning shortens to 180, the second condition keeps the note away.
  const more = printed > cut.length && printed > MOST_SHOWN;
  // After a failure the end of `stdout` is searched too, because a line with `2>&1` has its errors
  // there.
  const hint = hintFor(exitCode === 0 ? stderr : stderr + stdout.slice(-MOST_ERRORS));
  return [
    cut,
    more && `\n… ${printed} letters in all. Print less, or write them into a file.\n`,
    clean(stderr).slice(0, MOST_ERRORS),
    hint && `${hint}\n`,
  ]
    .filter(Boolean)
    .join('');
}

function whyEnded(why: string, longest: number): string {
  // These patterns depend on the wording of the reasons that the closed process gives; if that
  // changes, the general sentence at the end is what the model reads. A `longest` of 60,000 shows
  // as 60 s.
  if (/too long/.test(why)) {
    return `The command was ended after ${longest / 1000} s, and nothing of it was stored. Do less at once; a line that ends in "&" may take ten minutes.`;
  }
  if (/memory/.test(why)) {
    return `The command was ended: it took more than ${MEMORY_MB} MB. Nothing of it was stored. Print less, and go through large files line by line.`;
  }
  return `The command was ended, and nothing of it was stored: ${why}`;
}
