import { recordPiece } from '../recording/recordPiece.ts';
import { uploadTake, type FallbackRecorder } from '../recording/uploadTake.ts';
import type { TakeTexts } from './takeTexts.ts';
import { writeDown } from './writeDown.ts';

/** Takes that the browser's own recorder makes, where the page cannot encode sound itself. */
export class FallbackTakes {
  readonly #stream: MediaStream;
  readonly #texts: TakeTexts;
  readonly #stopped: AbortSignal;
  #recorder: FallbackRecorder;
  #index: number;
  #ending: Promise<void>[] = [];

  constructor(stream: MediaStream, texts: TakeTexts, elapsedMs: number, stopped: AbortSignal) {
    this.#stream = stream;
    this.#texts = texts;
    this.#stopped = stopped;
    this.#recorder = this.#open(elapsedMs);
    this.#index = texts.next;
  }

  /** Into the dictation, when the present take began. */
  get openedMs(): number {
    return this.#recorder.openedMs;
  }

  /** Brings the service what is new, for less to be left at the end. */
  async hold(): Promise<void> {
    const recorder = this.#recorder;
    if (recorder.isHeld) return;
    recorder.isHeld = true;
    await uploadTake(recorder, 'hold');
    recorder.isHeld = false;
  }

  /** Ends the present take, and begins the next. */
  next(elapsedMs: number): void {
    const ended = this.#recorder;
    // First, for nothing to be lost between them.
    this.#recorder = this.#open(elapsedMs);
    this.#end(ended, elapsedMs);
  }

  /** Ends the last take; settles once every recording is whole, and on its way. */
  async close(elapsedMs: number): Promise<void> {
    this.#end(this.#recorder, elapsedMs);
    await Promise.all(this.#ending);
  }

  drop(): void {
    this.#recorder.ended.abort();
    this.#recorder.recording.drop();
  }

  #open(elapsedMs: number): FallbackRecorder {
    return {
      recording: recordPiece(this.#stream),
      id: crypto.randomUUID(),
      sent: 0,
      openedMs: elapsedMs,
      seconds: null,
      isHeld: false,
      ended: new AbortController(),
      stopped: this.#stopped,
    };
  }

  #end(recorder: FallbackRecorder, elapsedMs: number): void {
    recorder.seconds = (elapsedMs - recorder.openedMs) / 1000;
    recorder.ended.abort();
    this.#ending.push(this.#send(recorder, this.#index, recorder.seconds));
    this.#index += 1;
  }

  async #send(recorder: FallbackRecorder, index: number, seconds: number): Promise<void> {
    const sound = await recorder.recording.close();
    if (sound.size === 0) return;
    const take = { sound, seconds };
    // Most of it is there already; should that fail, it goes as a whole.
    const first = async () => ({ written: await uploadTake(recorder, 'final') });
    this.#texts.add(index, take, writeDown(take, this.#stopped, first));
  }
}
