import type { PlayerDeckSource } from '@dovrane/players/deck/playerDeckSource.ts';

/** The presentation that is read, to play. What was read last stays until there is something newer. */
export function presentationIn(read: () => Promise<PlayerDeckSource> | undefined) {
  let source = $state.raw<PlayerDeckSource>();
  let failure = $state.raw<unknown>();
  $effect(() => {
    let isLeft = false;
    const load = async () => {
      const found = await read();
      if (isLeft || !found) return;
      source = found;
      failure = undefined;
    };
    load().catch((reason: unknown) => {
      console.warn('[decks]', reason);
      if (!isLeft) failure = reason;
    });
    return () => {
      isLeft = true;
    };
  });
  return {
    get source() {
      return source;
    },
    /** Why nothing of it could be read. */
    get failure() {
      return failure;
    },
  };
}
