import type { ChildProcess } from 'node:child_process';
import { on } from 'node:events';
import { realpathSync } from 'node:fs';
import { join } from 'node:path';
import { beginChild } from './child.ts';
import type { Done } from './sideProcess.ts';

/** What the code inside may ask of the service; whatever comes from there is to be checked. */
export type Answers = Readonly<Record<string, (given: unknown) => unknown>>;

/** What is said from inside. */
export interface SaidInside {
  asks?: { id: number; name: string; given: unknown };
  done?: Done<unknown>;
}

/**
 * Runs code of which nobody knows what it does. It can read the code of the product, and no other file of this
 * computer; it can write none, start no program, and has a limit of time and memory. Each task gets a process of its
 * own, so nothing stays of it for the next one.
 */
export interface ClosedProcesses<Task> {
  /** Never rejects: whatever breaks the process, or takes longer than allowed, says why. */
  run(task: Task, options: RunInside): Promise<Done<unknown>>;
  close(): void;
}

interface RunInside {
  answers?: Answers;
  /** In milliseconds. */
  longest: number;
  stopped?: AbortSignal | undefined;
}

/** How long a process waits for the next task, after one has ended. */
const IDLE_MS = 30_000;

const ROOT = join(import.meta.dirname, '../..');
const READABLE = ['service', 'src/lib', 'package.json', 'node_modules'];

/** `file` is a module that calls `takeClosedTask`. */
export function openClosedProcesses<Task>(
  file: string,
  { memory }: { memory: number },
): ClosedProcesses<Task> {
  const closing = new AbortController();
  /** Begun ahead, so that the next task need not wait for its start. */
  let spare: ChildProcess | undefined;
  let idle: NodeJS.Timeout | undefined;

  const begin = () =>
    beginChild(file, {
      memory,
      options: [
        '--permission',
        '--allow-worker',
        ...READABLE.map((name) => `--allow-fs-read=${realpathSync(join(ROOT, name))}`),
        `--import=${join(import.meta.dirname, 'closeWorkers.ts')}`,
      ],
      env: {},
      // Threads can read what is in the folder of the process, whatever else is allowed.
      cwd: import.meta.dirname,
    }).on('error', () => {});

  const dropSpare = () => {
    spare?.kill('SIGKILL');
    spare = undefined;
  };

  const keepSpare = () => {
    clearTimeout(idle);
    if (closing.signal.aborted) return;
    if (!spare?.connected) spare = begin();
    idle = setTimeout(dropSpare, IDLE_MS).unref();
  };

  return {
    async run(task, { answers = {}, longest, stopped }) {
      const tooLong = new AbortController();
      const timer = setTimeout(() => tooLong.abort('It takes too long'), longest);
      const signals = [closing.signal, tooLong.signal, ...(stopped ? [stopped] : [])];
      const signal = AbortSignal.any(signals);
      const child = spare?.connected ? spare : begin();
      spare = undefined;
      try {
        signal.throwIfAborted();
        const saying = on(child, 'message', { signal, close: ['exit'] });
        child.send({ task });
        for await (const [{ asks, done }] of saying as AsyncIterable<[SaidInside]>) {
          if (done) return done;
          if (asks) void answer(child, answers, asks);
        }
        return { ok: false, why: 'It broke off, mostly for want of memory' };
      } catch (error) {
        return { ok: false, why: String(signal.aborted ? signal.reason : error) };
      } finally {
        clearTimeout(timer);
        child.kill('SIGKILL');
        // Who waits for the answer gets it first.
        setImmediate(keepSpare);
      }
    },
    close() {
      closing.abort('The service stops');
      clearTimeout(idle);
      dropSpare();
    },
  };
}

async function answer(
  child: ChildProcess,
  answers: Answers,
  { id, name, given }: NonNullable<SaidInside['asks']>,
): Promise<void> {
  let answered: Done<unknown>;
  try {
    const act = Object.hasOwn(answers, name) ? answers[name] : undefined;
    if (!act) throw new Error(`Nobody answers ${name}`);
    answered = { ok: true, answer: await act(given) };
  } catch (error) {
    answered = { ok: false, why: error instanceof Error ? error.message : String(error) };
  }
  // It may have ended meanwhile.
  if (child.connected) child.send({ answered: { id, ...answered } }, () => {});
}
