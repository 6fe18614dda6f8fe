export const HEADER_BYTES = 44;
export const SAMPLE_BYTES = 2;

/** Writes a sound of one channel, with samples from -1 to 1, as a WAV file. */
export function encodeWav(samples: Float32Array, sampleRate: number): Uint8Array<ArrayBuffer> {
  const size = samples.length * SAMPLE_BYTES;
  const file = new DataView(new ArrayBuffer(HEADER_BYTES + size));
  const writeName = (offset: number, name: string) => {
    for (const [index, letter] of [...name].entries()) {
      file.setUint8(offset + index, letter.charCodeAt(0));
    }
  };
  writeName(0, 'RIFF');
  file.setUint32(4, HEADER_BYTES - 8 + size, true);
  writeName(8, 'WAVE');
  writeName(12, 'fmt ');
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true); // uncompressed
  file.setUint16(22, 1, true); // channels
  file.setUint32(24, sampleRate, true);
  file.setUint32(28, sampleRate * SAMPLE_BYTES, true);
  file.setUint16(32, SAMPLE_BYTES, true);
  file.setUint16(34, SAMPLE_BYTES * 8, true);
  writeName(36, 'data');
  file.setUint32(40, size, true);
  samples.forEach((sample, index) => {
    const level = Math.max(-1, Math.min(1, sample));
    // The file's numbers reach one further below zero than above.
    file.setInt16(HEADER_BYTES + index * SAMPLE_BYTES, level * (level < 0 ? 32768 : 32767), true);
  });
  return new Uint8Array(file.buffer);
}
