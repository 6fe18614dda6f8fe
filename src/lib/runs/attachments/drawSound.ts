const BARS = 16;
/** Enough to see where it is loud, and little to hold. */
const SAMPLE_RATE = 8_000;
/** Is seen on light and on dark ground. */
const COLOUR = '#8b8b93';

/** A picture of how loud a sound is from beginning to end. Undefined for what the browser can't read. */
export async function drawSound(address: string): Promise<string | undefined> {
  const answer = await fetch(address);
  if (!answer.ok) return undefined;
  const reader = new OfflineAudioContext(1, 1, SAMPLE_RATE);
  const sound = await reader.decodeAudioData(await answer.arrayBuffer());
  const heights = loudness(sound.getChannelData(0));
  const bars = heights.map((height, index) => {
    const tall = Math.max(2, Math.round(height * 36));
    return `<rect x="${index * 2.5 + 0.5}" y="${20 - tall / 2}" width="1.5" height="${tall}" rx=".75"/>`;
  });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" fill="${COLOUR}">${bars.join('')}</svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

/** How loud each part is, from 0 to 1, beside the loudest. */
function loudness(samples: Float32Array): number[] {
  const length = Math.max(1, Math.ceil(samples.length / BARS));
  const parts = Array.from({ length: BARS }, (_, bar) => {
    const part = samples.subarray(bar * length, (bar + 1) * length);
    return Math.sqrt(part.reduce((sum, sample) => sum + sample ** 2, 0) / length);
  });
  const loudest = Math.max(...parts) || 1;
  return parts.map((part) => part / loudest);
}
