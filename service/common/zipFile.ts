import { Readable } from 'node:stream';
import { crc32 } from 'node:zlib';
import type { Context } from 'hono';
import { streamContent } from './contents.ts';
import { savedAs, sendStream } from './sendContent.ts';
import type { Service } from './service.ts';

/** A file of a zip file: a stored one, by its digest, or one that was just made. */
export type ZippedFile = { name: string } & (
  { sha256: string; size: number } | { bytes: Uint8Array }
);

/** Answers files as one, for the browser to save. `changedAt` is that of a file that does not say its own. */
export function sendZip(
  c: Context,
  service: Service,
  fileName: string,
  files: readonly (ZippedFile & { changedAt?: number })[],
  changedAt = 0,
): Response {
  const { size, open } = zipFile(service, files, changedAt);
  c.header('Content-Type', 'application/zip');
  c.header('Content-Length', String(size));
  c.header('Content-Disposition', savedAs(fileName));
  return sendStream(c, open);
}

/** The same for whoever keeps it. */
export const zipFile = (
  service: Service,
  files: readonly (ZippedFile & { changedAt?: number })[],
  changedAt = 0,
) => ({
  size: sizeOfZip(files),
  open: () => Readable.from(zipOf(service, files, changedAt)),
});

/**
 * A zip file, written as it is read. Nothing is packed: most files are already, and its size is known beforehand. Stored
 * files are read twice: programs that read a zip file from its beginning want each checksum before its file.
 */
async function* zipOf(
  service: Service,
  files: readonly (ZippedFile & { changedAt?: number })[],
  usual: number,
): AsyncGenerator<Uint8Array> {
  const ends: Buffer[] = [];
  let place = 0;
  for (const { name, changedAt = usual, ...file } of files) {
    const content = () => ('bytes' in file ? [file.bytes] : streamContent(service, file.sha256));
    let crc = 0;
    for await (const part of content()) crc = crc32(part, crc);
    const label = Buffer.from(name);
    const described = description({ crc, size: sizeOf(file), nameSize: label.length, changedAt });
    const head = Buffer.concat([Buffer.from('PK\x03\x04'), described, label]);
    yield head;
    yield* content();

    const more = Buffer.alloc(14);
    more.writeUInt32LE(place, 10);
    ends.push(Buffer.concat([Buffer.from('PK\x01\x02\x14\0'), described, more, label]));
    place += head.length + sizeOf(file);
  }
  const list = Buffer.concat(ends);
  const end = Buffer.alloc(END);
  end.write('PK\x05\x06');
  end.writeUInt16LE(files.length, 8);
  end.writeUInt16LE(files.length, 10);
  end.writeUInt32LE(list.length, 12);
  end.writeUInt32LE(place, 16);
  yield list;
  yield end;
}

const UTF8_NAME = 0x800;

/** What stands before a file, and again in the list at the end. */
function description(file: { crc: number; size: number; nameSize: number; changedAt: number }) {
  const bytes = Buffer.alloc(26);
  bytes.writeUInt16LE(20, 0);
  bytes.writeUInt16LE(UTF8_NAME, 2);
  bytes.writeUInt32LE(dosTime(new Date(file.changedAt)), 6);
  bytes.writeUInt32LE(file.crc, 10);
  bytes.writeUInt32LE(file.size, 14);
  bytes.writeUInt32LE(file.size, 18);
  bytes.writeUInt16LE(file.nameSize, 22);
  return bytes;
}

/** Zip files know no year before 1980. */
function dosTime(at: Date): number {
  const years = at.getFullYear() - 1980;
  if (years < 0) return (1 << 21) | (1 << 16);
  const day = (years << 9) | ((at.getMonth() + 1) << 5) | at.getDate();
  const time = (at.getHours() << 11) | (at.getMinutes() << 5) | (at.getSeconds() >> 1);
  return day * 0x1_00_00 + time;
}

const sizeOf = (file: { size: number } | { bytes: Uint8Array }) =>
  'bytes' in file ? file.bytes.length : file.size;

/** What stands around each file, twice with its name, and at the end. */
const AROUND_FILE = 30 + 46;
const END = 22;

const sizeOfZip = (files: readonly ZippedFile[]): number =>
  files.reduce(
    (sum, { name, ...file }) => sum + sizeOf(file) + AROUND_FILE + 2 * Buffer.byteLength(name),
    END,
  );
