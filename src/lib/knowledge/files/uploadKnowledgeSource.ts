import type { UploadTicket } from '../channels.ts';

interface SourceOfBase {
  baseId: string;
  sourceId: string;
}

/** What the upload of one file needs, in the order in which it is asked. */
export interface SourceUploadSteps {
  /** Answers the id of the base, which is made when there is none. */
  ensure(): Promise<string>;
  ticket(
    baseId: string,
    file: { name: string; mimeType: string; sizeBytes: number },
  ): Promise<UploadTicket>;
  put(
    ticket: Pick<UploadTicket, 'uploadUrl' | 'headers'>,
    body: Blob,
    onProgress: (fraction: number) => void,
    signal: AbortSignal,
  ): Promise<void>;
  complete(baseId: string, sourceId: string): Promise<unknown>;
  discard?(baseId: string, sourceId: string): Promise<unknown>;
}

/** Rejects with what stood in the way; of a new file then nothing stays. */
export async function uploadKnowledgeSource(
  steps: SourceUploadSteps,
  knownBaseId: string | null,
  file: Pick<File, 'name' | 'type' | 'size'>,
  body: Blob,
  onProgress: (fraction: number) => void,
  signal: AbortSignal,
  { replaces }: { replaces?: string | undefined } = {},
): Promise<SourceOfBase> {
  const baseId = knownBaseId ?? (await steps.ensure());
  const { sourceId, ...place } = await steps.ticket(baseId, {
    name: file.name,
    mimeType: file.type || 'application/octet-stream',
    sizeBytes: file.size,
  });
  try {
    await steps.put(place, body, onProgress, signal);
    signal.throwIfAborted();
  } catch (failure) {
    // What is replaced stays as it was. Whatever cannot be taken back now, the service drops later.
    if (replaces === undefined) await steps.discard?.(baseId, sourceId).catch(() => {});
    throw failure;
  }
  await steps.complete(baseId, sourceId);
  return { baseId, sourceId };
}
