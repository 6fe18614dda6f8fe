import { createHash } from 'node:crypto';
import {
  appendFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
} from 'node:fs';
import { join } from 'node:path';
import type { Service } from '../common/service.ts';

/** What somebody is saying, in a file for each take while it comes in. Nobody needs it for long. */
const KEPT_MS = 10 * 60_000;

/** Where the bytes of a take lie. Whoever knows the name of somebody else's take gets another place. */
export function placeOfTake(service: Service, accountId: string, take: string): string {
  const name = createHash('sha256').update(`${accountId}\n${take}`).digest('hex');
  return join(folderOf(service), name);
}

/** How many bytes are there. */
export function lengthOfTake(place: string): number {
  return statSync(place, { throwIfNoEntry: false })?.size ?? 0;
}

export function addToTake(service: Service, place: string, bytes: Uint8Array): void {
  mkdirSync(folderOf(service), { recursive: true, mode: 0o700 });
  appendFileSync(place, bytes);
  const now = service.clock.now() / 1000;
  utimesSync(place, now, now);
}

export function readTake(place: string): Buffer<ArrayBuffer> {
  return readFileSync(place);
}

export function removeTake(place: string): void {
  rmSync(place, { force: true });
}

/** Removes those that nobody has gone on with. */
export function sweepTakes(service: Service): void {
  const folder = folderOf(service);
  if (!existsSync(folder)) return;
  for (const name of readdirSync(folder)) {
    const place = join(folder, name);
    if (statSync(place).mtimeMs < service.clock.now() - KEPT_MS) removeTake(place);
  }
}

const folderOf = ({ folder }: Service) => join(folder, 'takes');
