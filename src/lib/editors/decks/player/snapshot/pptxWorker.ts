import { fromPptx, type DeckReader } from './deckReader.ts';
import { deckSnapshotOf } from './deckSnapshotOf.ts';
import { listIn } from './readJson.ts';

export type PptxAnswer = { deck: string; media: Map<string, Uint8Array> } | { error: string };

addEventListener('message', ({ data }: MessageEvent<Uint8Array>) => {
  const answer = answerTo(data);
  const media = 'media' in answer ? [...answer.media.values()] : [];
  // Handed over, photographs need no second place. Some may be parts of one buffer.
  const buffers = new Set(media.map(({ buffer }) => buffer));
  postMessage(answer, { transfer: [...buffers].filter((one) => one instanceof ArrayBuffer) });
});

function answerTo(bytes: Uint8Array): PptxAnswer {
  try {
    const deck = fromPptx(bytes);
    return { deck: JSON.stringify(deckSnapshotOf(deck)), media: mediaOf(deck) };
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

function mediaOf(deck: DeckReader): Map<string, Uint8Array> {
  const names = listIn(deck.mediaNames()).filter((name) => typeof name === 'string');
  return new Map(names.map((name) => [name, deck.mediaBytes(name)]));
}
