import { sceneImageRefs } from '@dovrane/engines/deck/draw/sceneImageRefs.ts';
import { fromPptx, type DeckReader } from '@dovrane/engines/deck/snapshot/deckReader.ts';
import { deckSnapshotOf } from '@dovrane/engines/deck/snapshot/deckSnapshotOf.ts';
import { listIn } from '@dovrane/engines/deck/snapshot/readJson.ts';
import { picturesIn } from '@dovrane/engines/lessons/kinds/pictures.ts';

export type PptxAnswer = { deck: string; media: Map<string, Uint8Array> } | { error: string };

/** Answers twice: with the deck as far as its first shown slide, and with all of it. A file that is none has one answer. */
addEventListener('message', ({ data }: MessageEvent<Uint8Array>) => {
  const beginning = answerOf(() => beginningOf(data));
  tell(beginning);
  if (!('error' in beginning)) tell(answerOf(() => wholeOf(data)));
});

function tell(answer: PptxAnswer): void {
  const media = 'media' in answer ? [...answer.media.values()] : [];
  // Handed over, photographs need no second place. Some may be parts of one buffer.
  const buffers = new Set(media.map(({ buffer }) => buffer));
  postMessage(answer, { transfer: [...buffers].filter((one) => one instanceof ArrayBuffer) });
}

function answerOf(read: () => PptxAnswer): PptxAnswer {
  try {
    return read();
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

function beginningOf(bytes: Uint8Array): PptxAnswer {
  const deck = fromPptx(bytes, { untilShown: true });
  const snapshot = deckSnapshotOf(deck);
  const pictures = new Set(
    snapshot.slides.flatMap(({ scene, blocks }) => [
      ...sceneImageRefs(scene),
      ...blocks.flatMap(({ kind, data }) => picturesIn(kind, data)),
    ]),
  );
  const shown = [...mediaOf(deck)].filter(([name]) => pictures.has(name));
  // Copies: the file itself may hold them, and is still to be read.
  const media = new Map(shown.map(([name, file]) => [name, file.slice()]));
  return { deck: JSON.stringify(snapshot), media };
}

function wholeOf(bytes: Uint8Array): PptxAnswer {
  const deck = fromPptx(bytes);
  return { deck: JSON.stringify(deckSnapshotOf(deck)), media: mediaOf(deck) };
}

function mediaOf(deck: DeckReader): Map<string, Uint8Array> {
  const names = listIn(deck.mediaNames()).filter((name) => typeof name === 'string');
  return new Map(names.map((name) => [name, deck.mediaBytes(name)]));
}
