import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hiddenCanvas, type Picture } from '@dovrane/engines/deck/draw/canvas.ts';
import { renderSlideScene } from '@dovrane/engines/deck/draw/renderSlideScene.ts';
import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import { mediaBytes } from '@dovrane/engines/deck/edit/media.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { sceneAt, slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { familyFor, filesOf, otherFamiliesIn } from '@dovrane/engines/fonts/catalogue.ts';
import { openLayoutEngine } from '@dovrane/engines/text/engineInNode.ts';
import type { ArtifactFile } from '../../artifacts/artifacts.ts';
import { beside } from '../../common/beside.ts';
import { readContent } from '../../common/contents.ts';
import type { Lying } from '../../common/officeFile.ts';
import { loadSharp } from '../../common/sharp.ts';
import { openStored } from '../openStored.ts';
import { asInPages, FONTS } from './asInPages.ts';

/** The first slide of a deck as WebP, so many pixels wide; undefined when the deck cannot be read, or has none. */
export const paintFirstSlide = beside(import.meta.url, painted);
export async function painted(
  place: Pick<Lying, 'folder'>,
  files: readonly ArtifactFile[],
  width: number,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const deck = await openStored(files, ({ sha256 }) => readContent(place, sha256));
  try {
    return deck && slideKeys(deck).length > 0 ? await paint(deck, width) : undefined;
  } finally {
    deck?.free();
  }
}

async function paint(deck: OpenDeck, width: number): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const scene = sceneAt(deck, 0);
  const [across, down] = deck.size;
  const height = Math.max(1, Math.round((width * down) / across));
  const pictures = await picturesOf(deck, scene, width);
  const draw = await asInPages();
  const layout = lettersFor(scene);
  const pixels = draw(() => {
    const sheet = hiddenCanvas(width, height);
    if (!sheet) return undefined;
    const images = new Map(pictures.map(([name, picture]) => [name, onCanvas(picture)] as const));
    renderSlideScene(sheet.context, scene, width, height, width / across, layout, images);
    return sheet.context.getImageData(0, 0, width, height).data;
  });
  layout.free();
  if (!pixels) return undefined;
  const sharp = await loadSharp();
  const picture = sharp(pixels, { raw: { width, height, channels: 4 } });
  return new Uint8Array(await picture.webp({ quality: 85 }).toBuffer());
}

/** With the letters that the slide is set in. */
export function lettersFor({ shapes, backdrop = [] }: SlideScene) {
  const layout = new (openLayoutEngine())();
  const runs = [...backdrop, ...shapes].flatMap(({ paras = [] }) => paras.flat());
  const named = runs.flatMap(({ t, f = '' }) => [f, ...otherFamiliesIn(t)]);
  for (const family of new Set(['', ...named].map(familyFor))) {
    for (const file of filesOf(family)) {
      layout.addFontNamed(family, readFileSync(join(FONTS, file)));
    }
  }
  return layout;
}

interface Pixels {
  data: Uint8ClampedArray<ArrayBuffer>;
  width: number;
}

/** Photographs come no larger than they can be seen. What nobody can read leaves its place empty. */
async function picturesOf(deck: OpenDeck, scene: SlideScene, width: number) {
  const sharp = await loadSharp();
  // Tiles stand in their own size.
  const tiles = new Set(
    [...(scene.backdrop ?? []), ...scene.shapes].map((one) => one.tilefill?.img),
  );
  const found: [name: string, Pixels][] = [];
  for (const name of sceneImageRefs(scene)) {
    try {
      const picture = sharp(mediaBytes(deck, name)).autoOrient();
      if (!tiles.has(name)) picture.resize({ width: 2 * width, withoutEnlargement: true });
      const { data, info } = await picture
        .ensureAlpha()
        .raw()
        .toBuffer({ resolveWithObject: true });
      found.push([name, { data: new Uint8ClampedArray(data), width: info.width }]);
    } catch {
      continue;
    }
  }
  return found;
}

function onCanvas({ data, width }: Pixels): Picture | null {
  const sheet = hiddenCanvas(width, data.length / 4 / width);
  sheet?.context.putImageData(new ImageData(data, width), 0, 0);
  return sheet?.canvas ?? null;
}
