import { fork, type ChildProcess } from 'node:child_process';
import { join } from 'node:path';
import type { Spoken } from '../aloud/spokenParts.ts';
import { joinWavs } from '../wav.ts';

/** Speaks, by a program that runs in a process of its own. */
export interface Voice {
  /** One part after the other, as a WAV file; undefined when that fails, or `left` says that nobody waits. */
  speak(parts: readonly Spoken[], left?: AbortSignal): Promise<Buffer<ArrayBuffer> | undefined>;
  /** Whether it works here; a yes is remembered. */
  works(): Promise<boolean>;
  stop(): void;
}

const PROGRAM = join(import.meta.dirname, 'espeakProgram.ts');
/** Far more than the longest text takes on a slow computer. */
const LONGEST_MS = 60_000;
/** What it holds in memory is given back when nobody has listened for this long. */
const IDLE_MS = 60_000;

export function openVoice(): Voice {
  let running: ChildProcess | undefined;
  let limit: NodeJS.Timeout | undefined;
  /** Gets the sound of what the program is saying. */
  let answer: (sound?: Uint8Array) => void = () => {};
  /** It says one thing at a time. */
  let turn: Promise<unknown> = Promise.resolve();
  let works: Promise<boolean> | undefined;

  const stop = () => {
    clearTimeout(limit);
    running?.kill();
    running = undefined;
    answer();
  };
  const stopAfter = (milliseconds: number) => {
    clearTimeout(limit);
    limit = setTimeout(stop, milliseconds).unref();
  };

  const begin = () => {
    const child = start();
    const end = () => {
      if (child === running) stop();
    };
    child.on('exit', end).on('error', end);
    child.on('message', (sound) => {
      stopAfter(IDLE_MS);
      if (sound instanceof Uint8Array) answer(sound);
    });
    return child;
  };

  const say = (part: Spoken) =>
    new Promise<Uint8Array | undefined>((resolve) => {
      answer = resolve;
      running ??= begin();
      stopAfter(LONGEST_MS);
      running.send(part);
    });

  const sayAll = async (parts: readonly Spoken[], left?: AbortSignal) => {
    const sounds: Uint8Array[] = [];
    for (const part of parts) {
      const sound = left?.aborted ? undefined : await say(part);
      if (!sound) return undefined;
      sounds.push(sound);
    }
    return joinWavs(sounds);
  };

  const speak: Voice['speak'] = (parts, left) => {
    const spoken = turn.then(() => sayAll(parts, left));
    turn = spoken;
    return spoken;
  };

  return {
    speak,
    async works() {
      works ??= speak([{ text: 'A', language: 'en' }]).then((sound) => sound !== undefined);
      const answer = await works;
      if (!answer) works = undefined;
      return answer;
    },
    stop,
  };
}

/** It never keeps the service running. */
function start(): ChildProcess {
  // Under `node --watch`, it would answer with the names of its files too.
  const { WATCH_REPORT_DEPENDENCIES: _, ...env } = process.env;
  const child = fork(PROGRAM, {
    env,
    execArgv: [],
    serialization: 'advanced',
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  child.unref();
  child.channel?.unref();
  return child;
}
