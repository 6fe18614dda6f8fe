import {
  CanvasSource,
  Quality,
  VideoSampleSink,
  type Input,
  type Output,
  type VideoCodec,
} from 'mediabunny';
import { drawOverlays, type Drawing } from '../drawing/drawOverlays.ts';
import { clipEnd } from '../project/clips.ts';
import type { VideoClip, VideoOverlay } from '../project/project.ts';
import { pictureBitRate } from './bitRates.ts';
import type { ClipWriter } from './inStep.ts';
import { pictureDrawing } from './pictureDrawing.ts';

interface Pictures {
  /** What they are drawn on, as large as the new film. */
  context: Drawing;
  codec: VideoCodec;
  /** How many a second. */
  fps: number;
  overlays: readonly VideoOverlay[];
}

/** Adds a track for what is seen, picture by picture and at reckoned times. */
export async function pictureWriter(
  film: Input,
  output: Output,
  { context, codec, fps, overlays }: Pictures,
): Promise<ClipWriter> {
  const track = await film.getPrimaryVideoTrack();
  if (!track) throw new Error('The film has no pictures');
  const { canvas } = context;
  const quality = new Quality({ bitrate: await pictureBitRate(track) });
  const pictures = new CanvasSource(canvas, { codec, quality });
  output.addVideoTrack(pictures, { frameRate: fps });
  const source = new VideoSampleSink(track);
  const draw = pictureDrawing(context);
  const first = await track.getFirstTimestamp();

  return async function* write(clip) {
    const { from, to } = picturesOf(clip, fps);
    const timeOf = (number: number) => (number + 0.5) / fps;
    const shown = function* () {
      for (let number = from; number < to; number += 1) {
        yield Math.max(first, clip.sourceStart + timeOf(number) - clip.timelineStart);
      }
    };
    let number = from;
    for await (const picture of source.samplesAtTimestamps(shown())) {
      if (picture) await draw(picture);
      else clear(context);
      picture?.close();
      drawOverlays(context, overlays, timeOf(number), canvas.width, canvas.height);
      await pictures.add(number / fps, 1 / fps);
      number += 1;
      yield number / fps;
    }
  };
}

/** The places of those whose middle lies in a clip; so each shows what is seen for most of its time. */
const picturesOf = (clip: VideoClip, fps: number) => ({
  from: Math.ceil(clip.timelineStart * fps - 0.5),
  to: Math.ceil(clipEnd(clip) * fps - 0.5),
});

function clear(context: Drawing): void {
  context.fillStyle = '#000';
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
}
