const MOST_BYTES = 20 * 1024 * 1024;

/** Nothing when the picture cannot be had: many hosts let pages show theirs, but not read them. */
export async function fetchBytes(address: string): Promise<Uint8Array | undefined> {
  try {
    const answer = await fetch(address);
    return answer.ok && answer.body ? await readAtMost(answer.body, MOST_BYTES) : undefined;
  } catch (error) {
    console.warn('[pictures]', error);
    return undefined;
  }
}

/** Nothing when there is more: no host is to fill the memory of a page. */
async function readAtMost(body: ReadableStream<Uint8Array<ArrayBuffer>>, most: number) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  let size = 0;
  const reader = body.getReader();
  for (let next = await reader.read(); !next.done; next = await reader.read()) {
    parts.push(next.value);
    size += next.value.byteLength;
    if (size > most) return void reader.cancel();
  }
  return new Uint8Array(await new Blob(parts).arrayBuffer());
}
