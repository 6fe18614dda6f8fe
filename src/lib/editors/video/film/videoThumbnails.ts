import { EncodedPacketSink, VideoSampleSink, type InputVideoTrack } from 'mediabunny';
import { openFilm } from './openFilm.ts';

interface Wanted {
  src: string;
  count: number;
  /** In pixels. */
  width?: number;
  /** In seconds of the film. */
  sourceStart: number;
  sourceEnd: number;
  signal?: AbortSignal;
  /** Gets each as soon as it is there, with its place. */
  onpicture?: (thumbnail: string, index: number) => void;
}

/** Pictures further apart than this need not be exact, in seconds. */
const FAR = 1;

/** Small pictures of a passage at equal distances, as JPEG data addresses. */
export async function videoThumbnails(wanted: Wanted): Promise<string[]> {
  const { src, count, width = 80, sourceStart, sourceEnd, signal, onpicture } = wanted;
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d');
  if (!context) throw new Error('Canvas 2D context unavailable');
  const film = openFilm(src);
  signal?.addEventListener('abort', () => film.dispose());
  try {
    const track = await film.getPrimaryVideoTrack();
    if (!track) throw new Error('no pictures');
    const aspect = (await track.getDisplayHeight()) / (await track.getDisplayWidth());
    [canvas.width, canvas.height] = [width, Math.max(1, Math.round(width * aspect))];
    const first = await track.getFirstTimestamp();
    const step = Math.max(0.01, sourceEnd - sourceStart) / count;
    const times = Array.from({ length: count }, (_, index) =>
      Math.max(first, sourceStart + step * (index + 0.5)),
    );
    const thumbnails: string[] = [];
    const shown = step > FAR ? await wholePicturesAt(track, times) : times;
    for await (const picture of new VideoSampleSink(track).samplesAtTimestamps(shown)) {
      picture?.draw(context, 0, 0, canvas.width, canvas.height);
      picture?.close();
      const thumbnail = canvas.toDataURL('image/jpeg', 0.7);
      onpicture?.(thumbnail, thumbnails.length);
      thumbnails.push(thumbnail);
    }
    return thumbnails;
  } catch (cause) {
    throw new Error('Thumbnail load failed', { cause });
  } finally {
    film.dispose();
  }
}

/**
 * The last pictures before these times that are stored whole. All others are stored as what has changed since,
 * and an hour of them would have to be read for a few.
 */
function wholePicturesAt(track: InputVideoTrack, times: readonly number[]): Promise<number[]> {
  const packets = new EncodedPacketSink(track);
  const find = async (time: number) =>
    (await packets.getKeyPacket(time, { metadataOnly: true }))?.timestamp ?? time;
  return Promise.all(times.map(find));
}
