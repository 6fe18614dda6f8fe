import { BufferTarget, CanvasSource, Output, Quality, VideoSampleSink } from 'mediabunny';
import { drawOverlays, type Drawing } from '../drawing/drawOverlays.ts';
import { clipEnd, inTimelineOrder, lengthOf } from '../project/clips.ts';
import type { VideoClip, VideoProject } from '../project/project.ts';
import { chooseFormat } from './chooseFormat.ts';
import { openFilm } from './openFilm.ts';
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
}

const BITS_PER_SECOND = 5_000_000;

/**
 * Writes the clips and what is shown over them as a new film, picture by picture and at reckoned times: it is
 * the same on a busy page and in a hidden tab. The element only says which film it is.
 */
export async function renderVideoProject(
  project: VideoProject,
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
  const output = new Output({ format: container, target: new BufferTarget() });
  try {
    const track = await film.getPrimaryVideoTrack();
    if (!track) throw new Error('The film has no pictures');
    const quality = new Quality({ bitrate: BITS_PER_SECOND });
    const pictures = new CanvasSource(canvas, { codec: video, quality });
    output.addVideoTrack(pictures, { frameRate: fps });
    const sound = await soundWriter(film, output, audio);
    await output.start();

    const source = new VideoSampleSink(track);
    const first = await track.getFirstTimestamp();
    const total = Math.max(lengthOf(project.clips), 1);
    for (const clip of inTimelineOrder(project.clips)) {
      const times = picturesOf(clip, fps);
      const add = async () => {
        const shown = times.map(({ inFilm }) => Math.max(first, inFilm));
        let index = 0;
        for await (const picture of source.samplesAtTimestamps(shown)) {
          signal?.throwIfAborted();
          const { number, time } = times[index++] ?? { number: 0, time: 0 };
          if (picture) picture.draw(context, 0, 0, canvas.width, canvas.height);
          else clear(context);
          picture?.close();
          drawOverlays(context, project.overlays, time, canvas.width, canvas.height);
          await pictures.add(number / fps, 1 / fps);
          onProgress?.(time / total);
        }
      };
      await Promise.all([add(), sound?.add(clip)]);
    }
    onProgress?.(lengthOf(project.clips) / total);
    await output.finalize();
    const blob = new Blob([output.target.buffer ?? new ArrayBuffer()], { type: mime });
    return { blob, url: URL.createObjectURL(blob), mime };
  } catch (failure) {
    await output.cancel();
    throw failure;
  } finally {
    film.dispose();
  }
}

const even = (pixels: number) => Math.max(2, Math.round(pixels / 2) * 2);

interface Picture {
  /** Its place in the new film. */
  number: number;
  time: number;
  inFilm: number;
}

/** The pictures whose middle lies in a clip; so each shows what is seen for most of its time. */
function picturesOf(clip: VideoClip, fps: number): Picture[] {
  const from = Math.ceil(clip.timelineStart * fps - 0.5);
  const to = Math.ceil(clipEnd(clip) * fps - 0.5);
  return Array.from({ length: to - from }, (_, index) => {
    const time = (from + index + 0.5) / fps;
    return {
      number: from + index,
      time,
      inFilm: clip.sourceStart + (time - clip.timelineStart),
    };
  });
}

function clear(context: Drawing): void {
  context.fillStyle = '#000';
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
}
