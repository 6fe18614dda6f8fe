import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { checkDocxArchive } from '@dovrane/engines/office/archiveGuard.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import type { ToolCall } from '../../area/tool.ts';
import { findArtifactFile, wordFileOf } from '../../artifacts/artifacts.ts';
import { reachable, type Reachable } from '../../artifacts/assets.ts';
import { artifactsMadeIn } from '../../artifacts/threadArtifacts.ts';
import { readContent } from '../../common/contents.ts';

export interface OpenedWord extends Reachable {
  path: string;
  /** Of its content. */
  sha256: string;
  bytes: Uint8Array;
  document: CrdtEditor;
}

/** A Word document by its id, or by its title when it was made in the conversation; or why it cannot be read. */
export function openWordFile({ service, run }: ToolCall, id: string): OpenedWord | string {
  const titled = artifactsMadeIn(service, run).find(({ title }) => title === id);
  const found = reachable(service, run.accountId, titled?.id ?? id);
  const path = found && wordFileOf(found.artifact);
  const file = found && path ? findArtifactFile(service, found.artifact.id, path) : undefined;
  const bytes = file && readContent(service, file.sha256);
  if (!found || !path || !file || !bytes) return 'There is no such Word document.';
  if (!checkDocxArchive(bytes).ok) return UNREADABLE;
  try {
    return { ...found, path, sha256: file.sha256, bytes, document: CrdtEditor.fromDocx(bytes) };
  } catch (error) {
    if (error instanceof UnreadableFile) return UNREADABLE;
    throw error;
  }
}

const UNREADABLE = 'The file cannot be read.';
