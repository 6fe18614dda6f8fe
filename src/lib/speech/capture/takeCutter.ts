import { writeOggOpus } from '../sound/oggOpus.ts';
import { splitTakes } from '../splitTakes.ts';
import { DICTATION_SAMPLE_RATE, TAKE_HOLD_MS } from './rates.ts';

/** Sound as the encoder hands it out. */
export interface Packet {
  bytes: Uint8Array;
  samples: number;
}

export interface CutterOptions {
  /** How many samples a take has at least, and at most when nobody pauses. */
  boundSamples: number;
  ceilingSamples?: number | undefined;
  /** How long the newest take is held back, for the end of the dictation to join it. */
  holdMs?: number | undefined;
  onTake: (take: Blob, index: number, seconds: number) => void;
}

export interface LastTake {
  take: Blob;
  samples: number;
  index: number;
}

/** Divides packets into takes while they come in, and hands these on as files. */
export class TakeCutter {
  readonly #options: CutterOptions;
  /** What is in no take yet. */
  #packets: Packet[] = [];
  #quiet: number[] = [];
  #held: { index: number; packets: Packet[] } | undefined;
  #holding: ReturnType<typeof setTimeout> | undefined;
  #next = 0;
  /** How many samples have gone into takes. */
  cutSamples = 0;

  constructor(options: CutterOptions) {
    this.#options = options;
  }

  /** Nobody speaks at this sample, counted from the beginning. */
  quietAt(sample: number): void {
    this.#quiet.push(sample);
  }

  add(packet: Packet): void {
    this.#packets.push(packet);
    const { takes, rest } = splitTakes(
      this.#packets,
      this.#packets.map(({ samples }) => samples),
      {
        bound: this.#options.boundSamples,
        ceiling: this.#options.ceilingSamples,
        ...(this.#options.ceilingSamples !== undefined && {
          quiet: this.#quiet.map((at) => at - this.cutSamples),
        }),
      },
    );
    if (takes.length === 0) return;
    for (const { items, samples } of takes) {
      this.#hold(items);
      this.cutSamples += samples;
    }
    this.#packets = rest;
    this.#quiet = this.#quiet.filter((at) => at > this.cutSamples);
  }

  /** The end: whatever has not been handed on, as one take. */
  close(): LastTake | null {
    clearTimeout(this.#holding);
    const packets = [...(this.#held?.packets ?? []), ...this.#packets];
    if (packets.length === 0) return null;
    const index = this.#held?.index ?? this.#next;
    return { take: fileOf(packets), samples: samplesIn(packets), index };
  }

  /** Hands on the take that was held back; answers the index of the one that follows. */
  deliverHeld(): number {
    clearTimeout(this.#holding);
    const held = this.#held;
    this.#held = undefined;
    if (held) {
      const seconds = samplesIn(held.packets) / DICTATION_SAMPLE_RATE;
      this.#options.onTake(fileOf(held.packets), held.index, seconds);
    }
    return this.#next;
  }

  #hold(packets: Packet[]): void {
    this.deliverHeld();
    this.#held = { index: this.#next, packets };
    this.#next += 1;
    this.#holding = setTimeout(() => this.deliverHeld(), this.#options.holdMs ?? TAKE_HOLD_MS);
  }
}

function fileOf(packets: readonly Packet[]): Blob {
  const file = writeOggOpus({
    packets: packets.map(({ bytes }) => bytes),
    samplesPer: packets.map(({ samples }) => samples),
    channels: 1,
    preSkip: 0,
  });
  return new Blob([file], { type: 'audio/ogg' });
}

const samplesIn = (packets: readonly Packet[]) =>
  packets.reduce((sum, { samples }) => sum + samples, 0);
