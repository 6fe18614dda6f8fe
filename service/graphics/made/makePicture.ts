import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { sidesOf, type ImageEngine } from '#lib/editors/graphics/channels.ts';
import { refuse } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { loadSharp } from '../../common/sharp.ts';
import { changePicture } from './changePicture.ts';
import { drawByModel } from './drawByModel.ts';
import { drawThings } from './examples/drawThings.ts';
import { findThings } from './examples/findThings.ts';
import type { MadePicture } from '../pictureServer.ts';

export interface Wanted {
  prompt: string;
  /** `<width>x<height>` */
  size: string;
  /** Pictures to begin with, in any form. */
  sources: readonly Uint8Array[];
  locale: Locale;
}

/** Of a picture that goes along, in pixels. */
const LARGEST_SOURCE = 1536;

export function engineOf({ pictureServer, model }: Service): ImageEngine {
  if (pictureServer) return 'model';
  return model ? 'drawing' : 'examples';
}

/** Makes a picture of words, for as long as somebody waits for it. What cannot be made is refused. */
export async function makePicture(
  service: Service,
  wanted: Wanted,
  left: AbortSignal,
): Promise<MadePicture> {
  const { prompt, size, locale } = wanted;
  const { pictureServer, model } = service;
  const stopped = AbortSignal.any([left, service.stopping]);
  const sources = await Promise.all(wanted.sources.map(readySource));
  const readable = sources.filter((source) => source !== undefined);
  if (readable.length < sources.length) {
    return refuse(422, 'One of the pictures cannot be read.', { reason: 'no_picture' });
  }
  if (pictureServer) {
    const made = await pictureServer.make({ prompt, size, sources: readable }, stopped);
    return made.ok ? fitted(made, size) : made;
  }
  if (readable.length > 0) return changePicture(prompt, readable);
  const [width, height] = sidesOf(size);
  if (model) return drawByModel(model, prompt, { width, height }, stopped);
  const found = findThings(prompt, locale);
  if (found.things.length === 0 && !found.ground) {
    const detail =
      'These words name nothing that the examples know. They can draw animals, plants, food, vehicles and everyday things. With “--images ADDRESS” the service asks a picture server, which draws anything.';
    return refuse(422, detail, { reason: 'examples_know_nothing' });
  }
  const sharp = await loadSharp();
  const drawing = Buffer.from(drawThings(found, { width, height }));
  return { ok: true, bytes: await sharp(drawing).png().toBuffer() };
}

async function readySource(bytes: Uint8Array): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const sharp = await loadSharp();
  const [width, height] = [LARGEST_SOURCE, LARGEST_SOURCE];
  try {
    const picture = sharp(bytes).autoOrient();
    const small = picture.resize({ width, height, fit: 'inside', withoutEnlargement: true });
    return new Uint8Array(await small.png().toBuffer());
  } catch {
    // Whatever the library says of broken bytes: it is no picture.
    return undefined;
  }
}

/** In the size that was asked for, whatever the server has made of it. */
async function fitted(made: MadePicture & { ok: true }, size: string): Promise<MadePicture> {
  const sharp = await loadSharp();
  const [width, height] = sidesOf(size);
  try {
    const { format, ...is } = await sharp(made.bytes).metadata();
    const isKept = format === 'png' || format === 'jpeg' || format === 'webp';
    if (isKept && is.width === width && is.height === height) return made;
    const cut = sharp(made.bytes).resize({ width, height, fit: 'cover' });
    const bytes = await cut.toFormat(isKept ? format : 'png').toBuffer();
    return { ...made, bytes };
  } catch {
    const detail = 'The picture server answers something else than a picture.';
    return refuse(502, detail, { reason: 'picture_server_fails' });
  }
}
