import { createHash, randomUUID } from 'node:crypto';
import {
  chmodSync,
  createReadStream,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { open, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { Readable } from 'node:stream';
import type { Service } from './service.ts';

/**
 * The bytes of files lie in the data folder, each under its digest, and the database says which file
 * has which. So a file changes in the transaction that tells of the change, and a write that breaks
 * off has never happened.
 */
export function keepContent(service: Pick<Service, 'folder'>, bytes: Uint8Array): string {
  const sha256 = createHash('sha256').update(bytes).digest('hex');
  const place = placeOfContent(service, sha256);
  if (!existsSync(place)) {
    mkdirSync(folderOf(service), { recursive: true, mode: OWN });
    writeFileSync(`${place}.part`, bytes);
    renameSync(`${place}.part`, place);
  }
  return sha256;
}

/** Undefined when somebody took it out of the data folder. */
export function readContent(service: Pick<Service, 'folder'>, sha256: string): Buffer | undefined {
  try {
    return readFileSync(placeOfContent(service, sha256));
  } catch (error) {
    console.error(`The content ${sha256} of a file cannot be read:`, error);
    return undefined;
  }
}

/** What somebody says that they send. */
export interface Announced {
  sha256: string;
  size: number;
}

/**
 * Stores what comes in, and gives its digest; undefined when it is not what was announced. Of a stream
 * that breaks off, which rejects, nothing stays.
 */
export async function receiveContent(
  service: Service,
  stream: Readable,
  { sha256, size }: Partial<Announced> & Pick<Announced, 'size'>,
): Promise<string | undefined> {
  const part = placeOfContent(service, `${randomUUID()}.part`);
  mkdirSync(folderOf(service), { recursive: true, mode: OWN });
  const hash = createHash('sha256');
  let received = 0;
  try {
    const file = await open(part, 'wx');
    try {
      // The stream stays open when the disk is full, so that the sender can be told.
      for await (const chunk of stream.iterator({ destroyOnReturn: false })) {
        received += chunk.length;
        if (received > size) return undefined;
        // The disk works meanwhile.
        const written = file.writeFile(chunk);
        hash.update(chunk);
        await written;
      }
    } finally {
      await file.close();
    }
    const digest = hash.digest('hex');
    if (received !== size || digest !== (sha256 ?? digest)) return undefined;
    await rename(part, placeOfContent(service, digest));
    return digest;
  } finally {
    await rm(part, { force: true });
  }
}

export function hasContent(service: Service, sha256: string): boolean {
  return existsSync(placeOfContent(service, sha256));
}

/** The bytes as they are read; `end` is the last one of a part. */
export function streamContent(
  service: Service,
  sha256: string,
  part: { start?: number; end?: number } = {},
): Readable {
  return createReadStream(placeOfContent(service, sha256), part);
}

/** In bytes; undefined when somebody took it out of the data folder. */
export async function sizeOfContent(service: Service, sha256: string): Promise<number | undefined> {
  try {
    return (await stat(placeOfContent(service, sha256))).size;
  } catch (error) {
    console.error(`The content ${sha256} of a file cannot be read:`, error);
    return undefined;
  }
}

/** Removes what no area keeps any more, and keeps other people of this computer out of the rest. */
export function sweepContents(service: Service): void {
  if (!existsSync(folderOf(service))) return;
  chmodSync(folderOf(service), OWN);
  const kept = keptContents(service);
  for (const name of readdirSync(folderOf(service))) {
    if (!kept.has(name)) rmSync(join(folderOf(service), name));
  }
  removeScaled(service, (of) => !kept.has(of));
}

/** The same for contents whose records went while the service runs: others may just be coming in. */
export function releaseContents(service: Service, digests: Iterable<string>): void {
  const kept = keptContents(service);
  const released = new Set([...digests].filter((sha256) => !kept.has(sha256)));
  for (const sha256 of released) rmSync(placeOfContent(service, sha256), { force: true });
  if (released.size > 0) removeScaled(service, (of) => released.has(of));
}

function keptContents(service: Service): Set<string> {
  return new Set(service.handedIn.flatMap(({ keeps }) => [...(keeps?.(service) ?? [])]));
}

function removeScaled(service: Service, isGone: (sha256: string) => boolean): void {
  const scaled = placeOfScaled(service, '');
  for (const name of existsSync(scaled) ? readdirSync(scaled) : []) {
    const [, of = ''] = /^(\w+)-\d+$/.exec(name) ?? [];
    if (isGone(of)) rmSync(join(scaled, name));
  }
}

/** The rights of a folder that only its owner may enter. */
const OWN = 0o700;

function folderOf({ folder }: Pick<Service, 'folder'>): string {
  return join(folder, 'files');
}

/** For libraries that read a file themselves. */
export function placeOfContent(service: Pick<Service, 'folder'>, sha256: string): string {
  return join(folderOf(service), sha256);
}

/** Smaller versions of pictures, by their digest and width: `<sha256>-320`. */
export function placeOfScaled({ folder }: Service, name: string): string {
  return join(folder, 'scaled', name);
}
