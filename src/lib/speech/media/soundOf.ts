import {
  ADTS,
  BufferTarget,
  Conversion,
  FLAC,
  Input,
  MATROSKA,
  MP3,
  MP4,
  OGG,
  Output,
  QTFF,
  UnsupportedInputFormatError,
  UrlSource,
  WavOutputFormat,
  WAVE,
  WEBM,
} from 'mediabunny';

/** The rate at which speech is written down. */
export const TRANSCRIBE_SAMPLE_RATE = 16_000;

const FORMATS = [MP4, QTFF, WEBM, MATROSKA, MP3, WAVE, OGG, ADTS, FLAC];
const TRIES = 3;

/**
 * What a film or a recording sounds like, in one channel, as a WAV file. It is read piece by piece, and one
 * that is too long is not read at all.
 */
export async function soundOf(
  address: string,
  maxSeconds: number,
): Promise<ArrayBuffer | 'too long' | 'no sound'> {
  const source = new UrlSource(address, {
    requestInit: { credentials: 'same-origin' },
    // Otherwise it would never give up.
    getRetryDelay: (tried) => (tried < TRIES ? tried : null),
  });
  const input = new Input({ source, formats: FORMATS });
  try {
    const track = await input.getPrimaryAudioTrack();
    if (!(await track?.canDecode())) return 'no sound';
    const seconds = (await track?.getDurationFromMetadata()) ?? (await track?.computeDuration());
    if ((seconds ?? 0) > maxSeconds) return 'too long';
    const output = new Output({ format: new WavOutputFormat(), target: new BufferTarget() });
    const conversion = await Conversion.init({
      input,
      output,
      tracks: 'primary',
      video: { discard: true },
      audio: { codec: 'pcm-s16', numberOfChannels: 1, sampleRate: TRANSCRIBE_SAMPLE_RATE },
      // The times of what is said are those of the film.
      trim: { start: 0 },
      tags: {},
      showWarnings: false,
    });
    if (!conversion.isValid) return 'no sound';
    await conversion.execute();
    return output.target.buffer ?? 'no sound';
  } catch (failure) {
    if (failure instanceof UnsupportedInputFormatError) return 'no sound';
    throw failure;
  } finally {
    input.dispose();
  }
}
