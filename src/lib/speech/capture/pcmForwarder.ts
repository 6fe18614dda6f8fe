/**
 * Runs where the browser renders sound, and hands what the microphone hears to the page. A file of its
 * own: the page's policy allows no code from elsewhere.
 */
declare abstract class AudioWorkletProcessor {
  readonly port: MessagePort;
}
declare function registerProcessor(name: string, processor: new () => AudioWorkletProcessor): void;

/** As long as a packet of the encoder, so that the page is woken fifty times a second and not 375 times. */
const BLOCK = 960;

class PcmForwarder extends AudioWorkletProcessor {
  #block = new Float32Array(BLOCK);
  #filled = 0;

  process([channels]: Float32Array[][]): boolean {
    for (const sample of channels?.[0] ?? []) {
      this.#block[this.#filled] = sample;
      this.#filled += 1;
      if (this.#filled === BLOCK) this.#forward();
    }
    return true;
  }

  #forward(): void {
    this.port.postMessage(this.#block, [this.#block.buffer]);
    this.#block = new Float32Array(BLOCK);
    this.#filled = 0;
  }
}

registerProcessor('pcm-forwarder', PcmForwarder);
