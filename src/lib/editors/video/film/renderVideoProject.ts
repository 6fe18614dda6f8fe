import { Output } from 'mediabunny';
import { inTimelineOrder, lengthOf } from '../project/clips.ts';
import type { VideoProject } from '../project/project.ts';
import { chooseFormat } from './chooseFormat.ts';
import { createFilmFile } from './filmFile.ts';
import { inStep } from './inStep.ts';
import { openFilm } from './openFilm.ts';
import { pictureWriter } from './pictureWriter.ts';
import { soundWriter } from './soundWriter.ts';

interface Options {
  width?: number;
  height?: number;
  /** Pictures a second. */
  fps?: number;
  /** Told of the part that is done. */
  onProgress?: (fraction: number) => void;
  signal?: AbortSignal;
}

export interface RenderedVideo {
  blob: Blob;
  /** Leads to the blob until somebody revokes it. */
  url: string;
  mime: string;
  /** Gives back the room that it takes on the device. The film is gone then. */
  remove: () => void;
}

/**
 * Writes the clips and what is shown over them as a new film, picture by picture and at reckoned times: it is
 * the same on a busy page and in a hidden tab. The element only says which film it is.
 */
export async function renderVideoProject(
  { clips, overlays }: VideoProject,
  element: HTMLVideoElement,
  { width, height, fps = 30, onProgress, signal }: Options = {},
): Promise<RenderedVideo> {
  // The usual formats take no odd sizes.
  const canvas = new OffscreenCanvas(
    even(width ?? (element.videoWidth || 1280)),
    even(height ?? (element.videoHeight || 720)),
  );
  const context = canvas.getContext('2d');
  if (!context) throw new Error('Canvas 2D unavailable');
  const { container, video, audio, mime } = await chooseFormat(canvas);
  const film = openFilm(element.currentSrc || element.src);
  const file = await createFilmFile(mime);
  const output = new Output({ format: container, target: file.target });
  try {
    const pictures = { context, codec: video, fps, overlays };
    const writers = [await pictureWriter(film, output, pictures)];
    const sound = await soundWriter(film, output, audio);
    if (sound) writers.push(sound);
    await output.start();
    const total = Math.max(lengthOf(clips), 1);
    for (const clip of inTimelineOrder(clips)) {
      for await (const time of inStep(writers, clip)) {
        signal?.throwIfAborted();
        onProgress?.(Math.min(time, lengthOf(clips)) / total);
      }
    }
    await output.finalize();
    const blob = await file.read();
    return { blob, url: URL.createObjectURL(blob), mime, remove: file.remove };
  } catch (failure) {
    await output.cancel();
    file.remove();
    throw failure;
  } finally {
    film.dispose();
  }
}

const even = (pixels: number) => Math.max(2, Math.round(pixels / 2) * 2);
