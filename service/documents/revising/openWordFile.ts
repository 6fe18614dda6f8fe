import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { checkDocxArchive } from '@dovrane/engines/office/archiveGuard.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import type { ToolCall } from '../../area/tool.ts';
import { wordFileOf } from '../../artifacts/artifacts.ts';
import { openMainFile, type OpenedFile } from '../../artifacts/openMainFile.ts';

export interface OpenedWord extends OpenedFile {
  document: CrdtEditor;
}

/** A Word document by its id, or by its title when it was made in the conversation; or why it cannot be read. */
export function openWordFile(call: ToolCall, id: string): OpenedWord | string {
  const opened = openMainFile(call, id, wordFileOf);
  if (!opened) return 'There is no such Word document.';
  if (!checkDocxArchive(opened.bytes).ok) return UNREADABLE;
  try {
    return { ...opened, document: CrdtEditor.fromDocx(opened.bytes) };
  } catch (error) {
    if (error instanceof UnreadableFile) return UNREADABLE;
    throw error;
  }
}

const UNREADABLE = 'The file cannot be read.';
