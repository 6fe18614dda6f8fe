import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { Service } from '../common/service.ts';
import type { FileToRead, Reading } from './reading/readFile.ts';
import type { Said } from './reading/readingThread.ts';

export { LARGEST_READ } from './reading/block.ts';
export type { Passage } from './reading/passages.ts';

/** Turns files into text or passages, one after the other, in a thread beside the service. */
export interface FileReader {
  /** Never rejects: a file that cannot be read, or breaks the thread, says why. */
  read(file: FileToRead, onCutting?: () => void): Promise<Reading>;
  close(): void;
}

/** A file that takes longer is given up. */
const LONGEST_MS = 2 * 60_000;
/** The thread goes when nothing is to be read for so long, and gives its memory back. */
const IDLE_MS = 30_000;
const MEMORY_MB = 768;

const readers = new WeakMap<Service, FileReader>();

/** The one of a service, for whoever has files to read. */
export function fileReaderOf(service: Service): FileReader {
  const reader = readers.get(service) ?? openFileReader();
  readers.set(service, reader);
  return reader;
}

export function openFileReader({ longest = LONGEST_MS, memory = MEMORY_MB } = {}): FileReader {
  let thread: Worker | undefined;
  /** Takes what the thread says of the file that it is reading. */
  let answer: ((said: Said) => void) | undefined;
  let last: Promise<unknown> = Promise.resolve();
  let timer: NodeJS.Timeout | undefined;
  let isClosed = false;

  const end = (why: string) => {
    clearTimeout(timer);
    void thread?.terminate();
    thread = undefined;
    answer?.({ ok: false, code: 'unreadable', why });
  };

  const begin = (): Worker => {
    const begun = new Worker(join(import.meta.dirname, 'reading/readingThread.ts'), {
      resourceLimits: { maxOldGenerationSizeMb: memory },
    });
    // It may also break when it has answered and nobody waits.
    const onEnd = (why: unknown) => {
      if (thread === begun) end(String(why));
    };
    return begun
      .on('message', (said: Said) => thread === begun && answer?.(said))
      .on('error', onEnd)
      .on('exit', onEnd);
  };

  const readNext = async (file: FileToRead, onCutting?: () => void): Promise<Reading> => {
    if (isClosed) return { ok: false, code: 'unreadable', why: 'The service stops' };
    clearTimeout(timer);
    timer = setTimeout(end, longest, 'It takes too long');
    const reading = await new Promise<Reading>((resolve) => {
      answer = (said) => (said === 'cutting' ? onCutting?.() : resolve(said));
      thread ??= begin();
      thread.postMessage(file, []);
    });
    answer = undefined;
    clearTimeout(timer);
    if (thread) timer = setTimeout(end, IDLE_MS, 'It has nothing to do').unref();
    return reading;
  };

  return {
    read(file, onCutting) {
      const reading = last.then(() => readNext(file, onCutting));
      last = reading;
      return reading;
    },
    close() {
      isClosed = true;
      end('The service stops');
    },
  };
}
