import { within } from '#lib/core/within.ts';
import { hearSamples } from './hearSamples.ts';
import { DEFAULT_PACKET_SAMPLES, DICTATION_BITRATE, DICTATION_SAMPLE_RATE } from './rates.ts';
import { QUIET_LEVEL, QUIET_MS } from '../splitTakes.ts';
import { TakeCutter, type CutterOptions, type LastTake } from './takeCutter.ts';
import { UncutSound } from './uncutSound.ts';

const FIRST_SOUND_MS = 2_000;
const QUIET_SAMPLES = (QUIET_MS / 1000) * DICTATION_SAMPLE_RATE;

export interface CaptureOptions extends CutterOptions {
  /** The encoder is broken, and everything up to now has been handed on: somebody else has to go on. */
  onBroken?: ((why: string) => void) | undefined;
}

export interface OpusCapture {
  /** Nobody speaks at present. It hears that itself, also while the page is in the background. */
  quiet(): void;
  /** How many samples were received so far. */
  readonly samples: number;
  /** Ends it; answers the take that was not handed on. */
  close(): Promise<LastTake | null>;
}

/** Records takes in the page itself, each a small file of its own. */
export async function startOpusCapture(
  stream: MediaStream,
  options: CaptureOptions,
): Promise<OpusCapture> {
  if (!('AudioEncoder' in globalThis)) throw new Error('this browser has no AudioEncoder');
  const capture = new Capture(options);
  const hears = Promise.withResolvers<true>();
  capture.stopHearing = await hearSamples(stream, (block) => {
    hears.resolve(true);
    capture.hear(block);
  });
  // Some browsers hold back the sound of a page, and tell nobody.
  if (await within(FIRST_SOUND_MS, hears.promise)) return capture;
  capture.stopHearing();
  throw new Error('no sound arrives');
}

class Capture implements OpusCapture {
  samples = 0;
  stopHearing = () => {};
  readonly #options: CaptureOptions;
  readonly #cutter: TakeCutter;
  readonly #uncut = new UncutSound();
  readonly #encoder: AudioEncoder;
  #microseconds = 0;
  /** For how long nobody has spoken. */
  #quietSamples = 0;
  #broken: string | undefined;

  constructor(options: CaptureOptions) {
    this.#options = options;
    this.#cutter = new TakeCutter(options);
    this.#encoder = new AudioEncoder({
      output: (chunk) => this.#keep(chunk),
      error: ({ message }) => (this.#broken ??= message),
    });
    this.#encoder.configure({
      codec: 'opus',
      sampleRate: DICTATION_SAMPLE_RATE,
      numberOfChannels: 1,
      bitrate: DICTATION_BITRATE,
    });
  }

  hear(block: Float32Array): void {
    this.samples += block.length;
    this.#uncut.add(block);
    if (this.#broken === undefined) this.#encode(block);
    const before = this.#quietSamples;
    this.#quietSamples = isQuiet(block) ? before + block.length : 0;
    const { boundSamples, ceilingSamples = boundSamples } = this.#options;
    if (before < QUIET_SAMPLES && this.#quietSamples >= QUIET_SAMPLES) this.quiet();
    else if (this.#broken !== undefined && this.#uncut.samples >= ceilingSamples) this.#giveWay();
  }

  quiet(): void {
    this.#cutter.quietAt(this.samples);
    // Not in the middle of a word: what was heard until here goes as it is.
    if (this.#broken !== undefined) this.#giveWay();
  }

  async close(): Promise<LastTake | null> {
    this.stopHearing();
    if (this.#broken === undefined) {
      await this.#encoder.flush().catch((failure: unknown) => (this.#broken = String(failure)));
    }
    if (this.#broken !== undefined) return this.#rest();
    this.#encoder.close();
    return this.#cutter.close();
  }

  #encode(block: Float32Array): void {
    const data = new AudioData({
      format: 'f32',
      sampleRate: DICTATION_SAMPLE_RATE,
      numberOfFrames: block.length,
      numberOfChannels: 1,
      timestamp: this.#microseconds,
      data: new Float32Array(block),
    });
    this.#microseconds += Math.round((block.length / DICTATION_SAMPLE_RATE) * 1_000_000);
    try {
      this.#encoder.encode(data);
    } catch (failure) {
      this.#broken = String(failure);
    }
    data.close();
  }

  #keep(chunk: EncodedAudioChunk): void {
    const bytes = new Uint8Array(chunk.byteLength);
    chunk.copyTo(bytes);
    const samples = chunk.duration
      ? Math.round((chunk.duration / 1_000_000) * DICTATION_SAMPLE_RATE)
      : DEFAULT_PACKET_SAMPLES;
    this.#cutter.add({ bytes, samples });
    this.#uncut.dropBefore(this.#cutter.cutSamples);
  }

  /** What the encoder has not turned into a take, as it was heard. */
  #rest(): LastTake | null {
    const index = this.#cutter.deliverHeld();
    const { samples } = this.#uncut;
    return samples === 0 ? null : { take: this.#uncut.toFile(), samples, index };
  }

  #giveWay(): void {
    this.stopHearing();
    const rest = this.#rest();
    if (rest) this.#options.onTake(rest.take, rest.index, rest.samples / DICTATION_SAMPLE_RATE);
    this.#options.onBroken?.(this.#broken ?? '');
  }
}

const isQuiet = (block: Float32Array) => block.every((sample) => Math.abs(sample) < QUIET_LEVEL);
