/**
 * Speech that no model is needed for: each letter is two tones at once, as a telephone dials, and between
 * words is a pause. Letters are long: a busy computer drops some sound.
 */

const LETTERS = 'abcdefghijklmnopqrstuvwxyz012345678.';
const LOW = [520, 620, 740, 880, 1050, 1250];
const HIGH = [1500, 1790, 2130, 2540, 3030, 3610];

const RATE = 48_000;
const LETTER_MS = 110;
const GAP_MS = 60;
const BLANK_MS = 160;
/** After a sentence, for a take to end there. */
const BREATH_MS = 400;

/** Writes a text of lower-case letters as a WAV file, after a silence. */
export function speak(text: string, silenceMs = 0): Buffer {
  const samples: number[] = [];
  const wait = (ms: number) => {
    for (let index = 0; index < (ms * RATE) / 1000; index += 1) samples.push(0);
  };
  wait(silenceMs);
  for (const letter of text) {
    const place = LETTERS.indexOf(letter);
    if (place < 0) {
      wait(BLANK_MS);
      continue;
    }
    const tones = [LOW[Math.floor(place / HIGH.length)] ?? 0, HIGH[place % HIGH.length] ?? 0];
    const length = (LETTER_MS * RATE) / 1000;
    for (let index = 0; index < length; index += 1) {
      // Without a click at either end.
      const fade = Math.min(1, index / 200, (length - index) / 200);
      const level = tones.reduce(
        (sum, tone) => sum + Math.sin((2 * Math.PI * tone * index) / RATE),
        0,
      );
      samples.push(level * fade * 0.3);
    }
    wait(letter === '.' ? BREATH_MS : GAP_MS);
  }
  return wavOf(samples);
}

function wavOf(samples: readonly number[]): Buffer {
  const file = Buffer.alloc(44 + samples.length * 2);
  file.write('RIFF');
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [index, sample] of samples.entries()) {
    // A room is never quite still; without that, browsers take the first letters for noise.
    const noise = (Math.random() - 0.5) * 0.01;
    file.writeInt16LE(Math.round((sample + noise) * 32_767), 44 + index * 2);
  }
  return file;
}

/** What `hear` needs besides the sound. */
export const alphabet = { LETTERS, LOW, HIGH, RATE };

export interface HeardWord {
  word: string;
  /** In seconds. */
  start: number;
  end: number;
}

/** Reads a sound of any format back; it runs in a page, which can decode them all. */
export async function hear({
  sound,
  LETTERS,
  LOW,
  HIGH,
  RATE,
}: typeof alphabet & { sound: string }): Promise<HeardWord[]> {
  const bytes = Uint8Array.from(atob(sound), (letter) => letter.charCodeAt(0));
  const decoded = await new OfflineAudioContext(1, 1, RATE).decodeAudioData(bytes.buffer);
  const samples = decoded.getChannelData(0);

  /** 20 ms of it, from a hundredth of a second on. */
  const step = RATE / 100;
  const length = 2 * step;
  const partAt = (at: number) => samples.subarray(at * step, at * step + length);
  const alike = (one: Float32Array, other: Float32Array) => {
    let sum = 0;
    for (let index = 0; index < length; index += 1) sum += (one[index] ?? 0) * (other[index] ?? 0);
    return sum;
  };
  const wave = (tone: number, turn: typeof Math.sin) =>
    Float32Array.from({ length }, (_, index) => turn((2 * Math.PI * tone * index) / RATE));
  const wavesOf = (tone: number) => [wave(tone, Math.sin), wave(tone, Math.cos)];
  const [lows, highs] = [LOW.map(wavesOf), HIGH.map(wavesOf)];
  const loudest = (tones: Float32Array[][], parts: Float32Array[]) => {
    const shares = tones.map((waves) =>
      waves.reduce(
        (sum, wave) => parts.reduce((whole, part) => whole + alike(part, wave) ** 2, sum),
        0,
      ),
    );
    return shares.indexOf(Math.max(...shares));
  };

  const levels = Array.from({ length: Math.floor(samples.length / step) }, (_, at) =>
    alike(partAt(at), partAt(at)),
  );
  const quiet = Math.max(...levels) / 10;
  const words: HeardWord[] = [];
  for (let from = 0; from < levels.length; from += 1) {
    // What sounds without a break is one letter.
    const silence = levels.findIndex((level, at) => at >= from && level < quiet);
    const to = silence < 0 ? levels.length : silence;
    if (to - from < 3) continue;
    const parts = levels.slice(from, to).map((_, index) => partAt(from + index));
    const letter = LETTERS[loudest(lows, parts) * HIGH.length + loudest(highs, parts)] ?? '';
    const last = words.at(-1);
    const [start, end] = [from / 100, to / 100];
    // Two of the same stand further apart: a busy computer has dropped sound in the middle of one.
    if (last?.word.endsWith(letter) && start - last.end < 0.045) last.end = end;
    else if (last && start - last.end < 0.13)
      Object.assign(last, { word: last.word + letter, end });
    else words.push({ word: letter, start, end });
    from = to;
  }
  return words;
}
