/** One frame of a server-sent event stream. */
export interface SseFrame {
  event: string;
  data: string | null;
  id?: string;
  retry?: number;
}

export interface ReadOptions {
  signal?: AbortSignal;
  /** Called for every chunk that carries bytes: the sign that the stream is alive. */
  onBytes?: () => void;
}

/** So many frames are delivered before the page gets its turn to draw and to answer the person. */
const FRAMES_PER_TURN = 256;
/** A block that grows beyond this without an end is thrown away instead of filling the memory. */
const LONGEST_BLOCK = 1_000_000;

/** Reads one block, the text between two blank lines; null when it holds no field of a frame. */
export function parseSseFrame(block: string): SseFrame | null {
  let known = false;
  let event = '';
  const data: string[] = [];
  const frame: { id?: string; retry?: number } = {};
  for (const line of block.split('\n')) {
    if (line === '' || line.startsWith(':')) continue;
    const colon = line.indexOf(':');
    const field = colon === -1 ? line : line.slice(0, colon);
    const value = colon === -1 ? '' : line.slice(colon + 1).replace(/^ /, '');
    if (field === 'event') event = value;
    else if (field === 'data') data.push(value);
    else if (field === 'id') {
      if (!value.includes('\0')) frame.id = value;
    } else if (field === 'retry') {
      if (/^\d+$/.test(value)) frame.retry = Number(value);
    } else continue;
    known = true;
  }
  if (!known) return null;
  return { event: event || 'message', data: data.length > 0 ? data.join('\n') : null, ...frame };
}

/** Writes a frame so that `parseSseFrame` reads the same one. */
export function writeSseFrame(frame: { event: string; data: string; id?: string }): string {
  const id = frame.id === undefined ? '' : `id: ${frame.id}\n`;
  return `${id}event: ${frame.event}\ndata: ${frame.data.replaceAll('\n', '\ndata: ')}\n\n`;
}

/** Reads frames until the stream ends; rejects when it breaks off or the signal fires. */
export async function readSseStream(
  stream: ReadableStream<Uint8Array>,
  onFrame: (frame: SseFrame) => void,
  { signal, onBytes }: ReadOptions = {},
): Promise<void> {
  const reader = stream.getReader();
  const stop = () => void reader.cancel().catch(() => {}); // a broken stream has nothing to cancel
  signal?.addEventListener('abort', stop);
  const decoder = new TextDecoder();
  const blocks = new BlockCutter();
  let delivered = 0;
  try {
    for (;;) {
      const { done, value } = await reader.read();
      if (signal?.aborted) throw new Error('aborted');
      if (value && value.length > 0) onBytes?.();
      for (const block of blocks.cut(decoder.decode(value, { stream: !done }), done)) {
        const frame = parseSseFrame(block);
        if (!frame) continue;
        onFrame(frame);
        delivered += 1;
        if (delivered % FRAMES_PER_TURN === 0) await nextTurn();
        if (signal?.aborted) throw new Error('aborted');
      }
      if (done) return;
    }
  } finally {
    signal?.removeEventListener('abort', stop);
    reader.releaseLock();
  }
}

/** Whether an answer holds an event stream; one that does not say is taken for one. */
export function isEventStreamType(contentType: string | null | undefined): boolean {
  return contentType == null || /^\s*text\/event-stream\s*(;.*)?$/i.test(contentType);
}

/** Joins chunks of text and cuts them at blank lines, whatever line ends the sender uses. */
class BlockCutter {
  #rest = '';
  #carriageReturn = false;

  cut(chunk: string, last: boolean): string[] {
    let text = this.#carriageReturn ? `\r${chunk}` : chunk;
    // The line feed of a CR LF may be the first letter of the next chunk.
    this.#carriageReturn = !last && text.endsWith('\r');
    if (this.#carriageReturn) text = text.slice(0, -1);
    const seen = Math.max(0, this.#rest.length - 1);
    this.#rest += text.replaceAll(/\r\n?/g, '\n');

    const blocks: string[] = [];
    let start = 0;
    let end = this.#rest.indexOf('\n\n', seen);
    while (end !== -1) {
      blocks.push(this.#rest.slice(start, end));
      start = end + 2;
      end = this.#rest.indexOf('\n\n', start);
    }
    this.#rest = this.#rest.slice(start);
    if (this.#rest.length > LONGEST_BLOCK) this.#rest = '';
    return blocks;
  }
}

/** A timer would be slowed down in a hidden page; a message is not. */
function nextTurn(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.addEventListener('message', () => {
      port1.close();
      resolve();
    });
    port1.start();
    port2.postMessage(null);
  });
}
