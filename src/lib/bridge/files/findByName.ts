import type { PageTools } from '../channels/pageChannel.ts';
import type { ThreadFilePage } from '../channels/threadFiles.ts';
import { failureMessage } from '../failures/failure.ts';

interface NamedFile {
  basename?: string;
  threadId?: string;
}

export type FoundFile =
  | { ok: true; found: false }
  | {
      ok: true;
      found: true;
      path: string;
      bytes: number;
      /** When it was last written, in epoch milliseconds. */
      mtimeMs: number;
      mimeType?: string;
    }
  | { ok: false; error: string };

/** Finds the file of a thread that somebody calls by its path, or by its name alone. */
export async function findByName(
  { basename, threadId }: NamedFile,
  { invoke }: PageTools,
): Promise<FoundFile> {
  if (!basename || !threadId) return { ok: true, found: false };
  try {
    const files = [];
    let after: string | null = null;
    do {
      const page: ThreadFilePage = await invoke('thread:files', {
        threadId,
        q: basename,
        limit: 500,
        after,
      });
      files.push(...page.files);
      after = page.next;
    } while (after !== null);
    const file =
      files.find(({ relPath }) => relPath === basename) ??
      files.find(({ relPath }) => !basename.includes('/') && relPath.endsWith(`/${basename}`));
    if (!file) return { ok: true, found: false };
    const { relPath: path, sizeBytes: bytes, createdAt, mimeType } = file;
    return { ok: true, found: true, path, bytes, mtimeMs: Date.parse(createdAt) || 0, mimeType };
  } catch (failure) {
    return { ok: false, error: failureMessage(failure) };
  }
}
