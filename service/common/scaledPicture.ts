import { randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { placeOfContent, placeOfScaled } from './contents.ts';
import type { Service } from './service.ts';
import { loadSharp } from './sharp.ts';

/** So many pixels wide at most; what is asked for in between gets the next one. */
const WIDTHS = [160, 320, 640, 1280, 2560];
/** What browsers also show as it is, and what is worth scaling. */
const SCALED = new Set(['image/png', 'image/jpeg', 'image/webp', 'image/gif', 'image/avif']);

interface Scaled {
  etag: string;
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/** What is being scaled at the moment: a page asks for one picture in several places. */
const underWay = new Map<string, Promise<Uint8Array<ArrayBuffer> | undefined>>();

/**
 * A picture for a small place, turned as the camera held it. It is made once for each width. Undefined
 * for what cannot be scaled, which is then sent as it is.
 */
export async function scaledPicture(
  service: Service,
  { sha256, type, width }: { sha256: string; type: string; width: number },
): Promise<Scaled | undefined> {
  const step = WIDTHS.find((one) => one >= width);
  if (step === undefined || !SCALED.has(type)) return undefined;
  const etag = `${sha256}-${step}`;
  const place = placeOfScaled(service, etag);
  const making = underWay.get(place) ?? make(placeOfContent(service, sha256), place, step);
  underWay.set(place, making);
  const bytes = await making.finally(() => underWay.delete(place));
  return bytes && { etag, type: 'image/webp', bytes };
}

async function make(
  source: string,
  place: string,
  width: number,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const known = await readFile(place).catch(() => undefined);
  if (known) return new Uint8Array(known);
  const sharp = await loadSharp();
  let bytes;
  try {
    const picture = sharp(source).autoOrient().resize({ width, withoutEnlargement: true });
    bytes = new Uint8Array(await picture.webp({ quality: 80 }).toBuffer());
  } catch {
    // The name promised a picture that nobody can read; the browser shows what it makes of it.
    return undefined;
  }
  const part = `${place}.${randomUUID()}.part`;
  await mkdir(dirname(place), { recursive: true, mode: 0o700 });
  await writeFile(part, bytes);
  await rename(part, place);
  return bytes;
}
