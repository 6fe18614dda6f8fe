import type { InputTrack } from 'mediabunny';

/** No film needs more. */
const MOST_FOR_PICTURES = 5_000_000;
const MOST_FOR_SOUND = 160_000;
/** Less is no sound that one would listen to. */
const LEAST_FOR_SOUND = 32_000;

/** Encoders miss their mark by a little. */
const SPARED = 0.97;

/** In bits a second: a film that is cut has no more to say than before. */
export async function pictureBitRate(track: InputTrack): Promise<number> {
  return Math.min(MOST_FOR_PICTURES, Math.ceil(SPARED * (await ownBitRate(track))));
}

export async function soundBitRate(track: InputTrack): Promise<number> {
  return Math.min(MOST_FOR_SOUND, Math.max(LEAST_FOR_SOUND, await ownBitRate(track)));
}

/** As its packets tell it: few films name their rate. */
async function ownBitRate(track: InputTrack): Promise<number> {
  const { averageBitrate } = await track.computePacketStats();
  return Math.ceil(averageBitrate);
}
