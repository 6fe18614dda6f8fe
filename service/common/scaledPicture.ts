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

export interface Scaled {
  etag: string;
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/** What is being scaled at the moment: a page asks for one picture in several places. */
const underWay = new Map<string, Making>();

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
  return keptPicture(service, `${sha256}-${step}`, () =>
    scale(placeOfContent(service, sha256), step),
  );
}

/** The same of a file that is no picture, and has to be drawn. */
export function drawnPicture(
  service: Service,
  { sha256, width, draw }: { sha256: string; width: number; draw: (width: number) => Making },
): Promise<Scaled | undefined> {
  const step = WIDTHS.find((one) => one >= width) ?? Math.max(...WIDTHS);
  return keptPicture(service, `${sha256}-${step}`, () => draw(step));
}

/** A picture as WebP; undefined when there is nothing to see. */
type Making = Promise<Uint8Array<ArrayBuffer> | undefined>;

async function keptPicture(
  service: Service,
  etag: string,
  make: () => Making,
): Promise<Scaled | undefined> {
  const place = placeOfScaled(service, etag);
  const making = underWay.get(place) ?? makeOnce(place, make);
  underWay.set(place, making);
  const bytes = await making.finally(() => underWay.delete(place));
  return bytes && { etag, type: 'image/webp', bytes };
}

async function scale(source: string, width: number): Making {
  const sharp = await loadSharp();
  try {
    const picture = sharp(source).autoOrient().resize({ width, withoutEnlargement: true });
    return new Uint8Array(await picture.webp({ quality: 80 }).toBuffer());
  } catch {
    // The name promised a picture that nobody can read; the browser shows what it makes of it.
    return undefined;
  }
}

async function makeOnce(place: string, make: () => Making): Making {
  const known = await readFile(place).catch(() => undefined);
  if (known) return new Uint8Array(known);
  const bytes = await make();
  if (!bytes) return undefined;
  const part = `${place}.${randomUUID()}.part`;
  await mkdir(dirname(place), { recursive: true, mode: 0o700 });
  await writeFile(part, bytes);
  await rename(part, place);
  return bytes;
}
