import type { ImageEngine, ImageLayerRef } from '../../channels.ts';
import type { ImageResult } from '../../imageHandlers.ts';

interface Calls {
  'image:generateLayer': { prompt: string; size: string };
  'image:editLayer': { images: readonly ImageLayerRef[]; prompt: string; size: string };
}

export type ImageChannels = {
  [Channel in keyof Calls]: (
    payload: Calls[Channel],
    options?: { signal?: AbortSignal },
  ) => Promise<ImageResult>;
};

/** As far as pictures are made by it. */
export interface ImageBridge {
  invoke<Channel extends keyof Calls>(
    channel: Channel,
    payload: Calls[Channel],
    options?: { signal?: AbortSignal },
  ): Promise<ImageResult>;
}

export interface ImageAiOptions {
  /** Called after each picture that was made, before it is in the drawing. */
  onDrawn?(): void;
  /** How the service finds a picture of the drawing; undefined when it cannot. */
  reference?(picture: string): Promise<ImageLayerRef | undefined>;
  /** Who makes pictures. */
  engine?(): Promise<ImageEngine | undefined>;
  /** Stores the drawing with a new picture, where that is wanted; false when it was not stored. */
  saveVersion?(): Promise<boolean>;
  /** The version that is stored. */
  version?(): number | undefined;
}

/** What makes pictures for a board. */
export interface ImageAi extends Pick<ImageAiOptions, 'engine' | 'saveVersion' | 'version'> {
  generate(prompt: string, size: string, signal?: AbortSignal): Promise<ImageResult>;
  edit(
    pictures: readonly string[],
    prompt: string,
    size: string,
    signal?: AbortSignal,
  ): Promise<ImageResult>;
}

const NO_BRIDGE = { ok: false, error: 'imageAi.failed.noBridge', reason: 'failure' } as const;

export function createImageAi(
  bridge: { has(): boolean; get(): ImageBridge },
  { onDrawn, reference, ...passedOn }: ImageAiOptions = {},
): ImageAi {
  const told = (result: ImageResult) => {
    if (result.ok) onDrawn?.();
    return result;
  };
  return {
    ...passedOn,
    async generate(prompt, size, signal) {
      if (!bridge.has()) return NO_BRIDGE;
      const asked = { prompt, size };
      return told(await bridge.get().invoke('image:generateLayer', asked, signal && { signal }));
    },
    async edit(pictures, prompt, size, signal) {
      if (!bridge.has()) return NO_BRIDGE;
      const images: ImageLayerRef[] = [];
      for (const picture of pictures) {
        const image = await reference?.(picture);
        if (!image) {
          return { ok: false, error: `an image could not be named: ${picture}`, reason: 'failure' };
        }
        images.push(image);
      }
      const asked = { images, prompt, size };
      return told(await bridge.get().invoke('image:editLayer', asked, signal && { signal }));
    },
  };
}

const STEP = 32;
const SMALLEST = 256;
const LARGEST = 1536;

/** The size to ask for, of a picture that covers so much of a drawing. */
export function imageSizeFor(width: number, height: number): string {
  const longest = Math.max(width, height, 1);
  const factor = longest > LARGEST ? LARGEST / longest : 1;
  const side = (length: number) => Math.max(SMALLEST, STEP * Math.round((length * factor) / STEP));
  return `${side(width)}x${side(height)}`;
}
