import * as v from 'valibot';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { StartedFile } from '#lib/bridge/channels/threadStart.ts';

const uploadSchema = v.variant('ok', [
  v.object({
    ok: v.literal(true),
    attachment: v.object({
      name: v.string(),
      mimeType: v.string(),
      size: v.number(),
      sha256: v.optional(v.string(), ''),
    }),
  }),
  v.object({ ok: v.literal(false), error: v.string() }),
]);

/** Uploads picked files one after the other; rejects with the words of the first refusal. */
export async function uploadFiles(files: readonly File[]): Promise<StartedFile[]> {
  const uploaded: StartedFile[] = [];
  for (const file of files) {
    const answer = await getBridge().invoke('attachment:upload', {
      name: file.name,
      bytes: new Uint8Array(await file.arrayBuffer()),
      mimeType: file.type || 'application/octet-stream',
    });
    const upload = v.parse(uploadSchema, answer);
    if (!upload.ok) throw new Error(upload.error);
    const { name, mimeType, size, sha256 } = upload.attachment;
    uploaded.push({ name, sha256, sizeBytes: size, mimeType });
  }
  return uploaded;
}
