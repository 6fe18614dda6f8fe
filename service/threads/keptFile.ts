import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import type { ToldEvent, ToolCall } from '../area/tool.ts';
import { writeFile } from './threadFiles.ts';

/** Stores what a tool has made as a file; pages hear that the conversation has it. */
export function storeFile(
  { service, run }: ToolCall,
  path: string,
  content: string | Uint8Array,
): readonly ToldEvent[] {
  const { sha256, size: sizeBytes } = writeFile(service, run, path, content, {
    isPerson: false,
    runId: run.id,
  });
  const files = [{ relPath: path, sha256, sizeBytes, mimeType: sentTypeOf(path) }];
  return [
    { type: 'sandbox.files_pushed', payload: { files, skipped: { ignored: 0, tooLarge: 0 } } },
  ];
}
