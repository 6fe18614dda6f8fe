interface Fetched<Content> {
  readonly content: Content | undefined;
  readonly failed: boolean;
}

/** What lies at an address, fetched again whenever that changes; nothing is fetched without one. */
export function fetchedFile<Content>(
  address: () => string | undefined,
  read: (answer: Response) => Promise<Content>,
): Fetched<Content> {
  let latest = $state.raw<{ from: string; content?: Content }>();
  /** Nobody is shown what lay at another address. */
  const found = $derived(latest?.from === address() ? latest : undefined);
  $effect(() => {
    const from = address();
    if (from === undefined) return;
    const leaving = new AbortController();
    const load = async () => {
      const answer = await fetch(from, { signal: leaving.signal });
      if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
      const content = await read(answer);
      if (!leaving.signal.aborted) latest = { from, content };
    };
    load().catch(() => {
      if (!leaving.signal.aborted) latest = { from };
    });
    return () => leaving.abort();
  });
  return {
    get content() {
      return found?.content;
    },
    get failed() {
      return found !== undefined && !('content' in found);
    },
  };
}
