/** What is being read to the person. */
interface Reading {
  /** Whatever the text belongs to, such as an answer. */
  item: string;
  status: 'loading' | 'speaking';
  stopped: AbortController;
}

let reading = $state.raw<Reading | null>(null);
/** A page has one voice: who starts something else stops it. */
let player: HTMLAudioElement | undefined;

export const readAloudStatus = (): 'idle' | Reading['status'] => reading?.status ?? 'idle';
export const readAloudItem = (): string | null => reading?.item ?? null;

/** Reads a text aloud, or stops when that is what it does already. To be called within the press. */
export async function readAloud(item: string, text: string): Promise<void> {
  const isSame = reading?.item === item;
  stopReadAloud();
  const input = text.trim();
  if (isSame || input === '') return;

  player ??= new Audio();
  // Phones let a page sound only from within a press: it starts now, and gets something to play later.
  player.play().catch(() => {});
  const stopped = new AbortController();
  const { signal } = stopped;
  reading = { item, status: 'loading', stopped };
  try {
    const { fetchSound } = await import('./fetchSound.ts');
    const address = URL.createObjectURL(await fetchSound(input, signal));
    signal.addEventListener('abort', () => URL.revokeObjectURL(address));
    player.addEventListener('ended', stopReadAloud, { signal });
    player.addEventListener('error', stopReadAloud, { signal });
    player.src = address;
    await player.play();
    reading = { item, status: 'speaking', stopped };
  } catch {
    // The button is as before, and can be pressed again. Whoever stopped it may have started another.
    if (!signal.aborted) stopReadAloud();
  }
}

export function stopReadAloud(): void {
  if (!reading || !player) return;
  reading.stopped.abort();
  reading = null;
  player.pause();
  player.removeAttribute('src');
  player.load();
}
