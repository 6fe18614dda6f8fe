import {
  AudioSample,
  AudioSampleSink,
  AudioSampleSource,
  Quality,
  type Input,
  type Output,
} from 'mediabunny';
import { clipEnd } from '../project/clips.ts';
import { soundBitRate } from './bitRates.ts';
import { prepareSound } from './chooseFormat.ts';
import type { ClipWriter } from './inStep.ts';

/** What every player and encoder takes. */
const RATE = 48_000;
/** Times in a film are rounded: only what is further apart is a gap. */
const GAP_SECONDS = 0.05;

/**
 * Adds a track for the sound of a film, if that has any. Clips are added in their order; each is cut to the
 * sample, and as long as its pictures.
 */
export async function soundWriter(
  film: Input,
  output: Output,
  codec: 'aac' | 'opus',
): Promise<ClipWriter | undefined> {
  const track = await film.getPrimaryAudioTrack();
  if (!track || !(await track.canDecode())) return undefined;
  const sink = new AudioSampleSink(track);
  // Some sounds have twice the rate that their track names.
  const sounds = sink.samples();
  const { value: heard } = await sounds.next();
  await sounds.return();
  if (!heard) return undefined;
  const { sampleRate, numberOfChannels } = heard;
  heard.close();
  const quality = new Quality({ bitrate: await soundBitRate(track) });
  const transform = { sampleRate: RATE, numberOfChannels: Math.min(2, numberOfChannels) };
  await prepareSound(codec, { ...transform, quality });
  const source = new AudioSampleSource({ codec, quality, transform });
  output.addAudioTrack(source);
  let written = 0;

  /** Follows directly on what was added before. Sounds are closed, as they would wait long to be collected. */
  async function add(sound: AudioSample) {
    sound.setTimestamp(written / sampleRate);
    await source.add(sound);
    written += sound.numberOfFrames;
    sound.close();
  }

  async function silence(until: number) {
    while (written < until) {
      const length = Math.min(until - written, sampleRate);
      const data = new Float32Array(length * numberOfChannels);
      await add(
        new AudioSample({ data, format: 'f32', numberOfChannels, sampleRate, timestamp: 0 }),
      );
    }
  }

  return async function* write(clip) {
    const from = written;
    const end = Math.round(clipEnd(clip) * sampleRate);
    for await (const sound of sink.samples(clip.sourceStart, clip.sourceEnd)) {
      const place = from + Math.round((sound.timestamp - clip.sourceStart) * sampleRate);
      const apart = place - written;
      const isExact = written === from || Math.abs(apart) > GAP_SECONDS * sampleRate;
      if (isExact) await silence(Math.min(place, end));
      const skip = isExact ? Math.max(0, written - place) : 0;
      const length = Math.min(sound.numberOfFrames - skip, end - written);
      if (length > 0) await add(sound.trim(skip, skip + length));
      sound.close();
      yield written / sampleRate;
    }
    await silence(end);
  };
}
