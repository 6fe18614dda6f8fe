import { join } from 'node:path';
import type { Service } from '../common/service.ts';
import { openSideProcess } from '../common/sideProcess.ts';
import type { FileToRead, Reading } from './reading/readFile.ts';

export { LARGEST_READ } from './reading/block.ts';
export type { Passage } from './reading/passages.ts';

/** Turns files into text or passages, one after the other, in a process beside the service. */
export interface FileReader {
  /** Never rejects: a file that cannot be read, or breaks the process, says why. */
  read(file: FileToRead, onCutting?: () => void): Promise<Reading>;
  close(): void;
}

const readers = new WeakMap<Service, FileReader>();

/** The one of a service, for whoever has files to read. */
export function fileReaderOf(service: Service): FileReader {
  const reader = readers.get(service) ?? openFileReader();
  readers.set(service, reader);
  return reader;
}

export function openFileReader(limits: { longest?: number; memory?: number } = {}): FileReader {
  const reading = openSideProcess<FileToRead>(
    join(import.meta.dirname, 'reading/readingTasks.ts'),
    limits,
  );
  return {
    async read(file, hear) {
      const done = await reading.ask<Reading>(file, { hear });
      return done.ok ? done.answer : { ok: false, code: 'unreadable', why: done.why };
    },
    close: reading.close,
  };
}
