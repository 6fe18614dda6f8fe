import type { ChildProcess } from 'node:child_process';
import { on } from 'node:events';
import { beginChild } from './child.ts';

/** What came of a task; `why` says what broke, for whoever looks after the service. */
export type Done<Answer> = { ok: true; answer: Answer } | { ok: false; why: string };

/** What is said of a task: words on the way, and then what came of it. */
export interface Said<Answer> {
  word?: string;
  done?: Done<Answer>;
}

/**
 * Does one task after the other beside the service, so that nobody else waits for what takes long. It is a process: a
 * thread that runs out of memory can take the whole service with it.
 */
export interface SideProcess<Task> {
  /** How many tasks it has. */
  readonly load: number;
  /** Never rejects: whatever breaks the process, or takes longer or more memory than allowed, says why. */
  ask<Answer>(task: Task, options?: AskOptions): Promise<Done<Answer>>;
  close(): void;
}

export interface AskOptions {
  hear?: ((word: string) => void) | undefined;
  /** Nobody wants the answer any more. */
  stopped?: AbortSignal | undefined;
}

export interface Limits {
  /** In milliseconds. A task that takes longer is given up. */
  longest?: number;
  /** In megabytes. */
  memory?: number;
}

const LONGEST_MS = 2 * 60_000;
const MEMORY_MB = 768;
/** The process goes when there is nothing to do for so long, and gives its memory back. */
const IDLE_MS = 30_000;

/** `file` is a module that calls `takeTasks`. */
export function openSideProcess<Task>(
  file: string,
  { longest = LONGEST_MS, memory = MEMORY_MB }: Limits = {},
): SideProcess<Task> {
  const closing = new AbortController();
  let child: ChildProcess | undefined;
  let last = Promise.resolve();
  let load = 0;
  let idle: NodeJS.Timeout | undefined;

  const end = () => {
    child?.kill('SIGKILL');
    child = undefined;
  };

  const begin = (): ChildProcess => {
    const begun = beginChild(file, { memory });
    const forget = () => {
      if (child === begun) child = undefined;
    };
    // It may also break when it has answered and nobody waits.
    return begun.on('error', forget).on('exit', forget);
  };

  const next = async <Answer>(task: Task, { hear, stopped }: AskOptions): Promise<Done<Answer>> => {
    const unwanted = AbortSignal.any([closing.signal, ...(stopped ? [stopped] : [])]);
    // Others go on in the same process.
    if (unwanted.aborted) return { ok: false, why: String(unwanted.reason) };
    clearTimeout(idle);
    const tooLong = new AbortController();
    const timer = setTimeout(() => tooLong.abort('It takes too long'), longest);
    const signal = AbortSignal.any([unwanted, tooLong.signal]);
    try {
      child ??= begin();
      const saying = on(child, 'message', { signal, close: ['exit'] });
      child.send({ task });
      for await (const [said] of saying) {
        const { word, done }: Said<Answer> = said;
        if (done) return done;
        if (word !== undefined) hear?.(word);
      }
      return { ok: false, why: 'It broke off, mostly for want of memory' };
    } catch (error) {
      end();
      return { ok: false, why: String(signal.aborted ? signal.reason : error) };
    } finally {
      clearTimeout(timer);
      if (child) idle = setTimeout(end, IDLE_MS).unref();
    }
  };

  return {
    get load() {
      return load;
    },
    async ask<Answer>(task: Task, options: AskOptions = {}) {
      const before = last;
      const turn = Promise.withResolvers<void>();
      last = turn.promise;
      load += 1;
      try {
        await before;
        return await next<Answer>(task, options);
      } finally {
        load -= 1;
        turn.resolve();
      }
    },
    close() {
      closing.abort('The service stops');
      clearTimeout(idle);
      end();
    },
  };
}
