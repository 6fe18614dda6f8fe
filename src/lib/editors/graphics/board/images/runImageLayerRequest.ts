import type { DvgShape, ImageShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { FailedImage } from '../../imageHandlers.ts';
import { imageSizeFor, type ImageAi } from './imageAi.ts';

/** A new picture, one made of the drawing, or another one in the place of a picture that is there. */
export type ImageMode = 'new' | 'sketch' | 'edit';

interface ImageScene {
  shapes: readonly DvgShape[];
  /** The board on which a new picture lies. */
  x?: number;
  y?: number;
  width: number;
  height: number;
  /** The picture that is to be changed. */
  chosen?: string | undefined;
}

type LayerTarget = { layer: { kind: 'new' } | { kind: 'replace'; id: string } };

interface RequestContext {
  scene(): ImageScene;
  /** The drawing as a "data:" address. */
  rasterize(): Promise<string | undefined>;
  host: ImageAi;
  signal: AbortSignal;
  newId(): string;
}

export interface DrawnLayer {
  ok: true;
  before: readonly DvgShape[];
  after: readonly DvgShape[];
  /** Its id. */
  layer: string;
}

const failure = (error: string): FailedImage => ({ ok: false, error, reason: 'failure' });

/** Has a picture made, and says what the drawing is with it. */
export async function runImageLayerRequest(
  mode: ImageMode,
  { prompt: words, refs }: { prompt: string; refs: readonly string[] },
  { scene, rasterize, host, signal, newId }: RequestContext,
): Promise<DrawnLayer | FailedImage> {
  const asked = scene();
  const changed = mode === 'edit' ? imageIn(asked.shapes, asked.chosen) : undefined;
  if (mode === 'edit' && !changed) return failure('imageAi.failed.noneChosen');
  if (mode === 'sketch' && asked.shapes.length === 0) return failure('imageAi.failed.nothingDrawn');
  const prompt = words.trim();
  if (prompt === '') return failure('imageAi.prompt.needed');
  const target: LayerTarget = {
    layer: changed ? { kind: 'replace', id: changed.id } : { kind: 'new' },
  };
  const size = changed
    ? imageSizeFor(changed.w, changed.h)
    : imageSizeFor(asked.width, asked.height);
  const source = mode === 'sketch' ? await rasterize() : changed?.href;
  if (mode === 'sketch' && source === undefined) return failure('imageAi.failed.nothingDrawn');
  const pictures = [...(source === undefined ? [] : [source]), ...refs];
  const made =
    pictures.length > 0
      ? await host.edit(pictures, prompt, size, signal)
      : await host.generate(prompt, size, signal);
  if (!made.ok) return made;
  const id = target.layer.kind === 'replace' ? target.layer.id : newId();
  // People go on drawing while it is made.
  const now = scene();
  const after = placeImageLayer(target, now, { dataUrl: made.dataUrl, prompt, id });
  return after
    ? { ok: true, before: now.shapes, after, layer: id }
    : failure('the edited layer left the scene');
}

/** The shapes with the picture among them; null when the one that it replaces is gone. */
export function placeImageLayer(
  { layer }: LayerTarget,
  { shapes, x = 0, y = 0, width: w, height: h }: ImageScene,
  { dataUrl: href, prompt, id }: { dataUrl: string; prompt: string; id: string },
): readonly DvgShape[] | null {
  if (layer.kind === 'new') {
    const look = { stroke: 'none', strokeWidth: 0, fill: 'none' };
    return [...shapes, { id, kind: 'image', href, x, y, w, h, ...look, prompt }];
  }
  const changed = imageIn(shapes, layer.id);
  if (!changed) return null;
  const history = changed.prompt ? `${changed.prompt} → ${prompt}` : prompt;
  return shapes.map((shape) => (shape === changed ? { ...changed, href, prompt: history } : shape));
}

const imageIn = (shapes: readonly DvgShape[], id: string | undefined) =>
  shapes.find((shape): shape is ImageShape => shape.id === id && shape.kind === 'image');
