import { createHash } from 'node:crypto';
import {
  chmodSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import type { Service } from './service.ts';

/**
 * The bytes of files lie in the data folder, each under its digest, and the database says which file
 * has which. So a file changes in the transaction that tells of the change, and a write that breaks
 * off has never happened.
 */
export function keepContent(service: Service, bytes: Uint8Array): string {
  const sha256 = createHash('sha256').update(bytes).digest('hex');
  const place = placeOf(service, sha256);
  if (!existsSync(place)) {
    mkdirSync(folderOf(service), { recursive: true, mode: OWN });
    writeFileSync(`${place}.part`, bytes);
    renameSync(`${place}.part`, place);
  }
  return sha256;
}

/** Undefined when somebody took it out of the data folder. */
export function readContent(service: Service, sha256: string): Buffer | undefined {
  try {
    return readFileSync(placeOf(service, sha256));
  } catch (error) {
    console.error(`The content ${sha256} of a file cannot be read:`, error);
    return undefined;
  }
}

/** Removes what no area keeps any more, and keeps other people of this computer out of the rest. */
export function sweepContents(service: Service): void {
  if (!existsSync(folderOf(service))) return;
  chmodSync(folderOf(service), OWN);
  const kept = new Set(service.handedIn.flatMap(({ keeps }) => [...(keeps?.(service) ?? [])]));
  for (const name of readdirSync(folderOf(service))) {
    if (!kept.has(name)) rmSync(join(folderOf(service), name));
  }
}

/** The rights of a folder that only its owner may enter. */
const OWN = 0o700;

function folderOf({ folder }: Service): string {
  return join(folder, 'files');
}

function placeOf(service: Service, sha256: string): string {
  return join(folderOf(service), sha256);
}
