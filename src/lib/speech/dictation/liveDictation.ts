/*
 * Runs one dictation from the microphone stream to the texts of its takes. Takes come from the
 * page's own Opus capture, or from the browser's recorder when that cannot start or breaks; both
 * number their takes through the same TakeTexts. Timers drive the level display, the preview and
 * the fallback's uploads. Call start once, then finish to keep the last words or stop to drop
 * them.
 */
import { startOpusCapture, type OpusCapture } from '../capture/opusCapture.ts';
import { DICTATION_SAMPLE_RATE } from '../capture/rates.ts';
import { speechWindowSeconds } from '../availability.ts';
import { dictation } from '../dictation.svelte.ts';
import { PiecewiseTranscriber } from '../preview/piecewiseTranscriber.ts';
import { recordPiece } from '../recording/recordPiece.ts';
import { QUIET_LEVEL, QUIET_MS } from '../splitTakes.ts';
import { FallbackTakes } from './fallbackTakes.ts';
import { startLevelMeter, type LevelMeter } from './levelMeter.ts';
import { sendWhole } from './sendWhole.ts';
import { takeLimits } from './takeLimits.ts';
import { TakeTexts } from './takeTexts.ts';

const MIN_DICTATION_MS = 500;
/** How long a piece of the preview is, and how often it is asked for. */
const PIECE_MS = 10_000;
const PIECE_TURN_MS = 2_500;
/** How often the service gets what the browser's recorder has. */
const HOLD_UPLOAD_MS = 5_000;
const TICK_MS = 100;
/**
 * Rounded up, so that a pause is not taken for long enough too early.
 */
const QUIET_TICKS = Math.ceil(QUIET_MS / TICK_MS);
const LEVELS = 40;

/** A dictation while somebody speaks, from the microphone to the texts of its takes. */
export class LiveDictation {
  readonly texts: TakeTexts;
  readonly #stream: MediaStream;
  readonly #stopped: AbortSignal;
  readonly #limits = takeLimits(speechWindowSeconds());
  readonly #meter: LevelMeter;
  readonly #preview: PiecewiseTranscriber;
  #capture: OpusCapture | null = null;
  #fallback: FallbackTakes | null = null;
  #startedAt = performance.now();
  #quietTicks = 0;
  #timers: ReturnType<typeof setInterval>[] = [];

  constructor(stream: MediaStream, stopped: AbortSignal) {
    this.#stream = stream;
    this.#stopped = stopped;
    this.texts = new TakeTexts(stopped);
    this.#meter = startLevelMeter(stream);
    this.#preview = new PiecewiseTranscriber({
      record: () => recordPiece(stream),
      now: () => performance.now(),
      pieceMs: PIECE_MS,
      // A piece that yields nothing counts as null; the preview never adds to the texts of the
      // takes.
      send: async (recording) => (await sendWhole(recording, null, stopped))?.text ?? null,
      show: (text) => (dictation.preview = text),
    });
  }

  /** Settles once every word is kept. */
  async start(): Promise<void> {
    this.#capture = await this.#openCapture();
    // Opening the capture can wait up to two seconds for the first sound, so the clock starts
    // anew, before a fallback reads it.
    this.#startedAt = performance.now();
    if (!this.#capture) this.#fallBack();
    this.#timers = [
      setInterval(() => this.#tick(), TICK_MS),
      setInterval(() => void this.#preview.turn(), PIECE_TURN_MS),
      setInterval(() => void this.#fallback?.hold(), HOLD_UPLOAD_MS),
    ];
  }

  /** Hands on the last take, and lets go of the microphone. */
  async finish(): Promise<void> {
    // Read before anything is awaited, so that the time spent closing does not lengthen the last
    // take.
    const elapsedMs = this.#elapsedMs;
    this.#stopTimers();
    this.#preview.stop();
    // Below 500 ms, with no take there yet, nothing is handed on; the microphone is let go even if
    // handing on fails.
    try {
      // A press by mistake.
      if (elapsedMs >= MIN_DICTATION_MS || this.texts.next > 0) await this.#handOn(elapsedMs);
    } finally {
      this.stop();
    }
  }

  /** Ends everything at once. */
  stop(): void {
    this.#stopTimers();
    this.#preview.stop();
    // The last take that this answers is dropped here, which is why finish hands it on beforehand.
    void this.#capture?.close();
    this.#fallback?.drop();
    this.#meter.close();
    for (const track of this.#stream.getTracks()) track.stop();
  }

  async #handOn(elapsedMs: number): Promise<void> {
    const capture = this.#capture;
    // Emptied first, so that the stop at the end of finish does not close the same capture again.
    this.#capture = null;
    const last = await capture?.close();
    if (last) this.#write(last.take, last.index, last.samples / DICTATION_SAMPLE_RATE);
    await this.#fallback?.close(elapsedMs);
  }

  /** Null where the browser encodes no sound for pages. */
  async #openCapture(): Promise<OpusCapture | null> {
    const { takeMs, graceMs } = this.#limits;
    const samplesIn = (ms: number) => Math.round((ms / 1000) * DICTATION_SAMPLE_RATE);
    try {
      return await startOpusCapture(this.#stream, {
        boundSamples: samplesIn(takeMs),
        ceilingSamples: samplesIn(takeMs + graceMs),
        onTake: (take, index, seconds) => this.#write(take, index, seconds),
        // The capture has handed on its remaining sound by now, so the fallback, which reads the
        // next index from the texts, continues behind it.
        onBroken: () => {
          this.#capture = null;
          this.#fallBack();
        },
      });
    } catch {
      // The browser's recorder does it.
      return null;
    }
  }

  #fallBack(): void {
    this.#fallback = new FallbackTakes(this.#stream, this.texts, this.#elapsedMs, this.#stopped);
  }

  #write(sound: Blob, index: number, seconds: number): void {
    this.texts.add(index, { sound, seconds });
  }

  get #elapsedMs(): number {
    return performance.now() - this.#startedAt;
  }

  #tick(): void {
    const elapsedMs = this.#elapsedMs;
    // Reading the peak also resets it, so it is read once per tick and shared by the preview and
    // the count of quiet ticks.
    const peak = this.#meter.takePeak();
    dictation.elapsedMs = elapsedMs;
    // Forty levels, one every 100 ms, show the last four seconds.
    dictation.levels = [...dictation.levels, this.#meter.smoothed].slice(-LEVELS);
    this.#preview.hear(peak);
    this.#quietTicks = peak < QUIET_LEVEL ? this.#quietTicks + 1 : 0;
    // Only the fallback is cut from here; the Opus capture divides its takes itself.
    if (this.#fallback && this.#isDue(elapsedMs - this.#fallback.openedMs)) {
      this.#fallback.next(elapsedMs);
    }
  }

  /** A take ends between two words, unless nobody pauses. */
  #isDue(takeMs: number): boolean {
    const { takeMs: bound, graceMs } = this.#limits;
    // With a bound of 20 s and a grace of 5 s, say, a pause that is over by 18 s ends nothing, one
    // at 22 s ends the take, and at 25 s it ends even in the middle of a word.
    return takeMs >= bound && (this.#quietTicks >= QUIET_TICKS || takeMs >= bound + graceMs);
  }

  #stopTimers(): void {
    // Runs twice when finish goes on to stop; clearing a timer again does nothing.
    for (const timer of this.#timers) clearInterval(timer);
  }
}
