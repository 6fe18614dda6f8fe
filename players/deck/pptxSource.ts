import { loadLayoutEngine } from '@dovrane/engines/text/loadLayoutEngine.ts';
import type { PlayerDeckSource } from './playerDeckSource.ts';
import type { PptxAnswer } from './pptxWorker.ts';

/** Long decks take a while to read: that happens beside the page, which can go on. */
const loadDeckReader = () =>
  new Worker(new URL('./pptxWorker.ts', import.meta.url), { type: 'module' });

/** A presentation of an office program, to be played. Rejects for a file that cannot be read. */
export async function pptxSource(bytes: Uint8Array): Promise<PlayerDeckSource> {
  const reader = loadDeckReader();
  // Whoever shows the deck needs it next, and says so when it cannot be had.
  loadLayoutEngine().catch(() => {});
  const first = nextAnswer(reader);
  reader.postMessage(bytes, []);
  try {
    let beginning: PlayerDeckSource | undefined = await first;
    const whole = nextAnswer(reader).finally(() => {
      reader.terminate();
      beginning = undefined;
    });
    // Whoever asks for it is told.
    whole.catch(() => {});
    return {
      get beginning() {
        return beginning;
      },
      deckJson: async () => (await whole).deckJson(),
      assetBytes: async (name) => (await whole).assetBytes(name),
    };
  } catch (error) {
    reader.terminate();
    throw error;
  }
}

async function nextAnswer(reader: Worker): Promise<PlayerDeckSource> {
  const { promise, resolve, reject } = Promise.withResolvers<PptxAnswer>();
  reader.addEventListener('message', ({ data }: MessageEvent<PptxAnswer>) => resolve(data), {
    once: true,
  });
  reader.addEventListener('error', ({ message }) =>
    reject(new Error(message || 'the deck reader failed')),
  );
  const answer = await promise;
  if ('error' in answer) throw new Error(answer.error);
  const { deck, media } = answer;
  return {
    deckJson: async () => deck,
    assetBytes: async (name) => media.get(name) ?? null,
  };
}
