import { join } from 'node:path';
import { placeOfContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { openSideProcess, type Limits, type SideProcess } from '../common/sideProcess.ts';
import type { FileToRead, Reading, Unread } from './formats/readFile.ts';
import { readWhole, type WholeText } from './formats/wholeText.ts';

export { LARGEST_READ } from './formats/block.ts';
export { isPacked } from './formats/blocksOfFile.ts';
export type { Passage } from './formats/passages.ts';
export type { FilePart, WholeText } from './formats/wholeText.ts';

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
  return openSideProcess(join(import.meta.dirname, 'formats/readingTasks.ts'), limits);
}

function readerIn(reading: SideProcess<FileToRead>, stopped?: AbortSignal): FileReader {
  return {
    async read(file, hear) {
      const done = await reading.ask<Reading>(file, { hear, stopped });
      return done.ok ? done.answer : { ok: false, code: 'unreadable', why: done.why };
    },
  };
}

/** In letters. */
const MOST_WHOLE = 4_000_000;
const MOST_KEPT = 16_000_000;

/** What was read last, by digest: whoever reads a page mostly reads another one soon. */
const kept = new Map<string, WholeText>();

/** All that a file says. Somebody waits for it, so it does not stand behind what is read for a search. */
export async function readWholeFile(
  service: Service,
  sha256: string,
  stopped: AbortSignal,
): Promise<WholeText | Unread> {
  const known = kept.get(sha256);
  if (known) return keep(sha256, known);
  const place = placeOfContent(service, sha256);
  const read = await readWhole(stopped, place, MOST_WHOLE);
  if (!read.ok) return { ok: false, code: 'unreadable', why: read.why };
  return read.answer.ok ? keep(sha256, read.answer) : read.answer;
}

function keep(sha256: string, text: WholeText): WholeText {
  kept.delete(sha256);
  kept.set(sha256, text);
  let room = MOST_KEPT;
  for (const [digest, { length }] of [...kept].toReversed()) {
    room -= length;
    if (room < 0) kept.delete(digest);
  }
  return text;
}
