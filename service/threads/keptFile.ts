import { MAX_PUSHED_FILES } from '#lib/bridge/wire/workspaceFiles.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import type { ToldEvent, ToolCall } from '../area/tool.ts';
import type { Kept } from '../common/officeFile.ts';
import { placeFile, writeFile, type StoredFile } from './threadFiles.ts';

/** Stores what a tool has made as a file; pages hear that the conversation has it. */
export function storeFile(
  { service, run }: ToolCall,
  path: string,
  content: string | Uint8Array | Kept,
): readonly ToldEvent[] {
  const writer = { isPerson: false, runId: run.id };
  const stored =
    typeof content === 'string' || content instanceof Uint8Array
      ? writeFile(service, run, path, content, writer)
      : placeFile(service, run, path, content, writer);
  return filesPushed([stored]);
}

/** What there is to tell of files that were stored. */
export function filesPushed(
  stored: readonly Pick<StoredFile, 'path' | 'sha256' | 'size'>[],
  ignored = 0,
): ToldEvent[] {
  const all = stored.map(({ path, sha256, size }) => {
    return { relPath: path, sha256, sizeBytes: size, mimeType: sentTypeOf(path) };
  });
  const parts = Array.from({ length: Math.ceil(all.length / MAX_PUSHED_FILES) }, (_, part) =>
    all.slice(part * MAX_PUSHED_FILES, (part + 1) * MAX_PUSHED_FILES),
  );
  if (parts.length === 0 && ignored > 0) parts.push([]);
  return parts.map((files, part) => {
    const skipped = { ignored: part === 0 ? ignored : 0, tooLarge: 0 };
    return { type: 'sandbox.files_pushed', payload: { files, skipped } };
  });
}
