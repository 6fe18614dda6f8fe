import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import {
  decodeMediaImages,
  loadFallbackFont,
  loadLayoutEngine,
  loadUsedFonts,
  renderSlideScene,
} from '@dovrane/engines/deck/draw/slideCanvasRenderer.ts';
import { readDeck } from '@dovrane/engines/deck/read/readDeck.ts';
import type { ReadDeck, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { AnimationSequencer } from '@dovrane/engines/deck/steps/animationSequencer.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';

/** Slides are drawn this wide, and compared by the means of squares with this side. */
const WIDTH = 960;
const SQUARE = 20;
/** How far apart two means of a colour look different. */
const SEEN = 24;

/** Where the page finds its files, and the fonts among them. */
const FILES = 'http://files';
globalThis.__DV_FONT_BASE = FILES;
let engine: LayoutEngine | undefined;

async function fetched(file: string) {
  const answer = await fetch(`${FILES}/${file}`);
  return new Uint8Array(await answer.arrayBuffer());
}

async function prepare(deck: ReadDeck): Promise<LayoutEngine> {
  engine ??= new (await loadLayoutEngine()).LayoutEngine();
  const named = { usedFonts: () => JSON.stringify(deck.fonts) };
  await Promise.all([loadFallbackFont(engine), loadUsedFonts(named, engine)]);
  return engine;
}

const picturesOf = ({ media }: ReadDeck, ...scenes: SlideScene[]) => {
  const names = new Set(scenes.flatMap(sceneImageRefs));
  return decodeMediaImages(new Map([...media].filter(([name]) => names.has(name))), WIDTH);
};

function canvasFor({ size: [width, height] }: ReadDeck) {
  const canvas = new OffscreenCanvas(WIDTH, Math.round((WIDTH * height) / width));
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('There is no canvas');
  return { context, height: canvas.height, scale: WIDTH / width };
}

/** How long it takes from the bytes of a deck to its first slide, in milliseconds; `alone` reads no other one. */
export async function firstSlide(file: string, alone: boolean): Promise<number> {
  const bytes = await fetched(file);
  const begun = performance.now();
  const deck = readDeck(bytes, { untilShown: alone });
  const scene = deck.slides.find(({ scene }) => !scene.hidden)?.scene ?? { shapes: [] };
  const [layout, images] = [await prepare(deck), await picturesOf(deck, scene)];
  const { context, height, scale } = canvasFor(deck);
  renderSlideScene(context, scene, WIDTH, height, scale, layout, images);
  context.getImageData(0, 0, 1, 1);
  return performance.now() - begun;
}

/** How long it takes to draw a deck, and for each slide the share of squares that differ from its picture. */
export async function compare(file: string, pictures: readonly string[]) {
  const bytes = await fetched(file);
  const differing: number[] = [];
  let begun = performance.now();
  let took = 0;
  const deck = readDeck(bytes);
  const layout = await prepare(deck);
  const { context, height, scale } = canvasFor(deck);
  // An office program prints no slides that are hidden.
  const shown = deck.slides.map(({ scene }) => scene).filter(({ hidden }) => !hidden);
  const images = await picturesOf(deck, ...shown);
  for (const [order, scene] of shown.entries()) {
    renderSlideScene(context, scene, WIDTH, height, scale, layout, images);
    const ours = context.getImageData(0, 0, WIDTH, height);
    took += performance.now() - begun;
    const picture = pictures[order];
    if (picture) {
      const theirs = await createImageBitmap(new Blob([await fetched(picture)]));
      context.drawImage(theirs, 0, 0, WIDTH, height);
      differing.push(differingShare(ours, context.getImageData(0, 0, WIDTH, height)));
    }
    begun = performance.now();
  }
  for (const image of images.values()) image.close();
  return { took, differing };
}

function differingShare(one: ImageData, other: ImageData): number {
  const [ours, theirs] = [meansOf(one), meansOf(other)];
  const differ = ours.filter((colour, at) =>
    colour.some((value, channel) => Math.abs(value - (theirs[at]?.[channel] ?? 0)) > SEEN),
  );
  return differ.length / ours.length;
}

/** Of each square, row by row. */
function meansOf({ data, width, height }: ImageData): number[][] {
  const across = Math.ceil(width / SQUARE);
  const sums = Array.from({ length: across * Math.ceil(height / SQUARE) }, () => [0, 0, 0, 0]);
  for (let at = 0; at < data.length; at += 4) {
    const [x, y] = [(at / 4) % width, Math.floor(at / 4 / width)];
    const sum = sums[Math.floor(y / SQUARE) * across + Math.floor(x / SQUARE)] ?? [];
    for (const channel of [0, 1, 2]) sum[channel] = (sum[channel] ?? 0) + (data[at + channel] ?? 0);
    sum[3] = (sum[3] ?? 0) + 1;
  }
  return sums.map(([red = 0, green = 0, blue = 0, count = 1]) =>
    [red, green, blue].map((sum) => sum / count),
  );
}

/** Plays all steps of a deck, and tells how long each frame takes to draw. */
export async function frames(file: string): Promise<number[]> {
  const deck = readDeck(await fetched(file));
  const layout = await prepare(deck);
  const { context, height, scale } = canvasFor(deck);
  const times: number[] = [];
  for (const { scene } of deck.slides) {
    const steps = new AnimationSequencer(scene.anims ?? []);
    if (!steps.hasAny) continue;
    const images = await picturesOf(deck, scene);
    let now = 0;
    const draw = () => {
      const begun = performance.now();
      renderSlideScene(context, scene, WIDTH, height, scale, layout, images, (target) =>
        steps.fxFor(target, now),
      );
      context.getImageData(0, 0, 1, 1);
      return performance.now() - begun;
    };
    // The slide stands before its first step is played.
    draw();
    while (steps.advance(now)) {
      for (; steps.animating(now); now += 1000 / 60) times.push(draw());
    }
  }
  return times;
}
