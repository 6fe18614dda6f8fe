/** The header of a WAV file that holds nothing but its samples. */
const HEADER = 44;
const RIFF_SIZE = 4;
const BYTES_PER_SECOND = 28;
const DATA_SIZE = 40;

/** How long it sounds; 0 for what is no such file. */
export function secondsOf(wav: Uint8Array): number {
  if (wav.length <= HEADER) return 0;
  const perSecond = Buffer.from(wav.buffer, wav.byteOffset).readUInt32LE(BYTES_PER_SECOND);
  return perSecond > 0 ? (wav.length - HEADER) / perSecond : 0;
}

/** One after the other; all have the same rate and form. */
export function joinWavs(wavs: readonly Uint8Array[]): Buffer<ArrayBuffer> {
  const [first = new Uint8Array(HEADER)] = wavs;
  const samples = wavs.map((wav) => wav.subarray(HEADER));
  const joined = Buffer.concat([first.subarray(0, HEADER), ...samples]);
  joined.writeUInt32LE(joined.length - 8, RIFF_SIZE);
  joined.writeUInt32LE(joined.length - HEADER, DATA_SIZE);
  return joined;
}
