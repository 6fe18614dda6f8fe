import { encodeWav } from '../encodeWav.ts';
import { DICTATION_SAMPLE_RATE } from './rates.ts';

/** What was heard and is in no take yet, as it came: should the encoder break, this is still whole. */
export class UncutSound {
  #blocks: Float32Array[] = [];
  /** Where the first block begins, in samples from the beginning. */
  #from = 0;
  samples = 0;

  add(block: Float32Array): void {
    this.#blocks.push(block);
    this.samples += block.length;
  }

  /** Lets go of what has gone into takes. */
  dropBefore(sample: number): void {
    let [first] = this.#blocks;
    while (first && this.#from + first.length <= sample) {
      this.#from += first.length;
      this.samples -= first.length;
      this.#blocks.shift();
      [first] = this.#blocks;
    }
  }

  toFile(): Blob {
    const whole = new Float32Array(this.samples);
    let at = 0;
    for (const block of this.#blocks) {
      whole.set(block, at);
      at += block.length;
    }
    return new Blob([encodeWav(whole, DICTATION_SAMPLE_RATE)], { type: 'audio/wav' });
  }
}
