type Fetch = typeof globalThis.fetch;

/**
 * A fetch under which one load asks for each address only once: whoever asks again gets a copy of the
 * same answer. A load wraps its fetch anew each time it runs.
 */
export function shareInflightGets(fetch: Fetch): Fetch {
  const answers = new Map<string, Promise<Response>>();

  return async (input, init) => {
    const request = input instanceof Request ? input : undefined;
    const method = init?.method ?? request?.method ?? 'GET';
    if (method.toUpperCase() !== 'GET' || (init?.body ?? request?.body)) return fetch(input, init);

    const address = request?.url ?? String(input);
    const shared = answers.get(address);
    if (shared) return (await shared).clone();
    const answer = fetch(input, init);
    const kept = answer.then((response) => response.clone());
    // The caller hears of a failure; nobody may be waiting for the copy.
    kept.catch(() => {});
    answers.set(address, kept);
    return answer;
  };
}
