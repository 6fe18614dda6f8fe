import { AudioBufferSink } from 'mediabunny';
import { durationOf, openFilm } from './openFilm.ts';

interface Wanted {
  src: string;
  count: number;
  signal?: AbortSignal;
}

export interface AudioPeaks {
  /** How loud each part of the film is at most, from 0 to 1; none for a film without sound. */
  peaks: number[];
  /** Of the film, in seconds. */
  duration: number;
}

/** Hears a film through piece by piece: the sound of an hour would take gigabytes at once. */
export async function audioPeaks({ src, count, signal }: Wanted): Promise<AudioPeaks> {
  if (typeof AudioBuffer === 'undefined') throw new Error('Audio interface unavailable');
  const film = openFilm(src);
  signal?.addEventListener('abort', () => film.dispose());
  try {
    const duration = await durationOf(film);
    const track = await film.getPrimaryAudioTrack();
    if (!(await track?.canDecode()) || !track) return { peaks: [], duration };
    const peaks = new Float32Array(count);
    for await (const { buffer, timestamp } of new AudioBufferSink(track).buffers()) {
      const bucket = Math.max(1, Math.floor((duration * buffer.sampleRate) / count));
      addPeaks(peaks, buffer, Math.round(timestamp * buffer.sampleRate), bucket);
    }
    const loudest = peaks.reduce((most, peak) => Math.max(most, peak), 0.000001);
    return { peaks: Array.from(peaks, (peak) => peak / loudest), duration };
  } finally {
    film.dispose();
  }
}

/** Notes the loudest samples of each bucket, each as the mean of its channels. */
function addPeaks(peaks: Float32Array, sound: AudioBuffer, first: number, bucket: number): void {
  const channels = Array.from({ length: sound.numberOfChannels }, (_, index) =>
    sound.getChannelData(index),
  );
  for (let index = 0; index < sound.length; index += 1) {
    let sum = 0;
    for (const channel of channels) sum += Math.abs(channel[index] ?? 0);
    const place = Math.floor((first + index) / bucket);
    const peak = sum / channels.length;
    if (place >= 0 && place < peaks.length && peak > (peaks[place] ?? 0)) peaks[place] = peak;
  }
}
