import { Readable } from 'node:stream';
import { Zip, ZipPassThrough } from 'fflate';
import type { Context } from 'hono';
import { streamContent } from '../../common/contents.ts';
import { savedAs, sendStream } from '../../common/sendContent.ts';
import type { Service } from '../../common/service.ts';
import type { ArchivedFile } from './archivedFiles.ts';

/** Answers files as one, for the browser to save. */
export function sendZip(
  c: Context,
  service: Service,
  fileName: string,
  files: readonly ArchivedFile[],
): Response {
  c.header('Content-Type', 'application/zip');
  c.header('Content-Length', String(sizeOfZip(files)));
  c.header('Content-Disposition', savedAs(fileName));
  return sendStream(c, () => Readable.from(zipOf(service, files)));
}

/** A zip file, written as it is read. Nothing is packed: most files are already, and its size is known beforehand. */
async function* zipOf(
  service: Service,
  files: readonly ArchivedFile[],
): AsyncGenerator<Uint8Array> {
  const written: Uint8Array[] = [];
  const zip = new Zip((error, bytes) => {
    if (error) throw error;
    written.push(bytes);
  });
  for (const { name, sha256, changedAt } of files) {
    const entry = new ZipPassThrough(name);
    entry.mtime = changedAt;
    zip.add(entry);
    for await (const part of streamContent(service, sha256)) {
      entry.push(part);
      yield* written.splice(0);
    }
    entry.push(new Uint8Array(), true);
  }
  zip.end();
  yield* written.splice(0);
}

/** What stands around each file, twice with its name, and at the end. */
const AROUND_FILE = 30 + 16 + 46;
const END = 22;

function sizeOfZip(files: readonly ArchivedFile[]): number {
  return files.reduce(
    (sum, { name, size }) => sum + size + AROUND_FILE + 2 * Buffer.byteLength(name),
    END,
  );
}
