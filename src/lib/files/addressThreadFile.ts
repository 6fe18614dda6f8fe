import { linesOf } from '@dovrane/ui/code/lines.ts';
import type { FileExistsResult } from '#lib/bridge/files/fileOperations.ts';
import type { ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { ViewedKind } from '#lib/loading/viewers/viewers.svelte.ts';
import type { FileKinds } from './fileKinds.ts';
import { resolveFileReference, type RefusedReference } from './fileReference.ts';

/** The file that an address names. A small text comes with it, and anything else is read by its viewer. */
export type ThreadFileAddress =
  | { state: 'refused'; path: string; reason: RefusedReference }
  | NamedFile<'unread'>
  | (NamedFile<'read'> & { bytes: number; mtimeMs: number; text?: string });

interface NamedFile<State extends string> {
  state: State;
  path: string;
  line?: number;
  kind: ViewedKind;
}

export interface ThreadFileReader {
  meta(path: string): Promise<FileExistsResult>;
  text(path: string): Promise<string | null>;
}

/** In bytes, and in lines. */
const FILE_PANEL_TEXT_MAX_BYTES = 16 * 1024;
const FILE_PANEL_TEXT_MAX_LINES = 560;

export async function addressThreadFile(
  asked: { path: string; line?: number | undefined },
  kinds: FileKinds,
  reader: ThreadFileReader | null,
): Promise<ThreadFileAddress | { artifactId: ArtifactId } | null> {
  const found = resolveFileReference(asked, kinds);
  switch (found.kind) {
    case 'none':
      return null;
    case 'artifact':
      return { artifactId: found.artifactId };
    case 'refused':
      return { state: 'refused', path: asked.path, reason: found.reason };
  }
  const { path } = found;
  const isText = found.kind === 'markdown' || found.kind === 'page';
  const known = isText ? 'text' : kinds.fileKind(path);
  const kind = found.kind === 'file-text' && known === 'binary' ? 'text' : known;
  const file = { path, kind, ...('line' in found && { line: found.line }) };

  const meta = await reader?.meta(path);
  if (!reader || !meta?.ok || !meta.exists) return { state: 'unread', ...file };
  const { bytes, mtimeMs } = meta;
  const isShort = kind === 'text' && bytes <= FILE_PANEL_TEXT_MAX_BYTES;
  const text = isShort ? await reader.text(path) : null;
  const isKept = text !== null && linesOf(text).length <= FILE_PANEL_TEXT_MAX_LINES;
  return { state: 'read', ...file, bytes, mtimeMs, ...(isKept && { text }) };
}
