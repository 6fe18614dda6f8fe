/** Enough of a model to read which extensions it names. */
const HEAD_BYTES = 20_480;
const HEADER_BYTES = 20;

const COMPRESSED = /KHR_draco_mesh_compression|KHR_texture_basisu/;

/**
 * Whether a binary model is packed in a way that only a decoder from elsewhere could read. What cannot
 * be found out is left to the viewer.
 */
export async function needsDecoder(address: string, signal: AbortSignal): Promise<boolean> {
  if (!/\.glb$/i.test(address.replace(/[?#].*$/s, ''))) return false;
  try {
    const headers = { range: `bytes=0-${HEAD_BYTES - 1}` };
    const response = await fetch(address, { headers, signal });
    return response.ok && COMPRESSED.test(descriptionIn(await headOf(response)));
  } catch {
    return false;
  }
}

/** The first bytes of an answer; a server that sends the whole model is stopped. */
async function headOf({ body }: Response): Promise<Uint8Array> {
  const head = new Uint8Array(HEAD_BYTES);
  if (!body) return head;
  const reader = body.getReader();
  let length = 0;
  while (length < HEAD_BYTES) {
    const { done, value } = await reader.read();
    if (done) break;
    const part = value.subarray(0, HEAD_BYTES - length);
    head.set(part, length);
    length += part.length;
  }
  await reader.cancel();
  return head.subarray(0, length);
}

/** The text that describes the model: the first chunk, as far as it has come; empty for another file. */
function descriptionIn(head: Uint8Array): string {
  const text = (from: number, to: number) => new TextDecoder().decode(head.subarray(from, to));
  if (head.length < HEADER_BYTES || text(0, 4) !== 'glTF' || text(16, 20) !== 'JSON') return '';
  const length = new DataView(head.buffer).getUint32(12, true);
  return text(HEADER_BYTES, HEADER_BYTES + length);
}
