import { jsonIn } from '#lib/core/jsonIn.ts';

type Fetch = typeof globalThis.fetch;

export interface FetchedText {
  /** The status was a success and the body could be read. */
  ok: boolean;
  status: number;
  headers: Headers;
  text: string;
}

/** Never throws; null when nothing answered. */
export async function fetchText(
  fetch: Fetch,
  address: string | URL,
  options?: RequestInit,
): Promise<FetchedText | null> {
  let answer: Response;
  try {
    answer = await fetch(address, options);
  } catch {
    return null;
  }
  const { status, headers } = answer;
  try {
    return { ok: answer.ok, status, headers, text: await answer.text() };
  } catch {
    return { ok: false, status, headers, text: '' };
  }
}

/** As `fetchText`, with the text read as JSON; `body` is null when it holds none. */
export async function fetchJson(
  fetch: Fetch,
  address: string | URL,
  options?: RequestInit,
): Promise<(Omit<FetchedText, 'text'> & { body: unknown }) | null> {
  const answer = await fetchText(fetch, address, options);
  if (!answer) return null;
  const { text, ...rest } = answer;
  return { ...rest, body: jsonIn(text) ?? null };
}
