import { join } from 'node:path';
import type { Service } from '../common/service.ts';
import { openSideProcess, type Limits, type SideProcess } from '../common/sideProcess.ts';
import type { FileToRead, Reading } from './reading/readFile.ts';

export { LARGEST_READ } from './reading/block.ts';
export type { Passage } from './reading/passages.ts';

/** Turns files into text or passages, one after the other, in a process beside the service. */
export interface FileReader {
  /** Never rejects: a file that cannot be read, or breaks the process, says why. */
  read(file: FileToRead, onCutting?: () => void): Promise<Reading>;
}

/** Starting one takes longer than reading most files, so all services of a process share it. */
const shared = openReading({});

/** For whoever has files to read; it reads until the service stops. */
export function fileReaderOf({ stopping }: Service): FileReader {
  return readerIn(shared, stopping);
}

export function openFileReader(limits: Limits): FileReader & { close(): void } {
  const reading = openReading(limits);
  return { ...readerIn(reading), close: reading.close };
}

function openReading(limits: Limits): SideProcess<FileToRead> {
  return openSideProcess(join(import.meta.dirname, 'reading/readingTasks.ts'), limits);
}

function readerIn(reading: SideProcess<FileToRead>, stopped?: AbortSignal): FileReader {
  return {
    async read(file, hear) {
      const done = await reading.ask<Reading>(file, { hear, stopped });
      return done.ok ? done.answer : { ok: false, code: 'unreadable', why: done.why };
    },
  };
}
