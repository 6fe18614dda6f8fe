import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import type { ToldEvent, ToolCall } from '../area/tool.ts';
import type { Kept } from '../common/officeFile.ts';
import { placeFile, writeFile } from './threadFiles.ts';

/** Stores what a tool has made as a file; pages hear that the conversation has it. */
export function storeFile(
  { service, run }: ToolCall,
  path: string,
  content: string | Uint8Array | Kept,
): readonly ToldEvent[] {
  const writer = { isPerson: false, runId: run.id };
  const { sha256, size: sizeBytes } =
    typeof content === 'string' || content instanceof Uint8Array
      ? writeFile(service, run, path, content, writer)
      : placeFile(service, run, path, content, writer);
  const files = [{ relPath: path, sha256, sizeBytes, mimeType: sentTypeOf(path) }];
  return [
    { type: 'sandbox.files_pushed', payload: { files, skipped: { ignored: 0, tooLarge: 0 } } },
  ];
}
