import type { ResolveMedia } from '../editorOptions.ts';

const PAUSE_MS = 300;

/** A file that lies outside the deck; nothing when it cannot be had. A connection that breaks is tried once more. */
export async function fetchMedia(
  name: string,
  resolve: ResolveMedia | undefined,
): Promise<Uint8Array | undefined> {
  const ask = async () => {
    const address = await resolve?.(name);
    const answer = address ? await fetch(address) : undefined;
    return answer?.ok ? new Uint8Array(await answer.arrayBuffer()) : undefined;
  };
  try {
    return await ask();
  } catch {
    await new Promise((done) => setTimeout(done, PAUSE_MS));
    // Its slide is shown without it.
    return ask().catch(() => undefined);
  }
}
