import { decodeText } from '#lib/core/files/decodeText.ts';
import { isIgnoredWorkspacePath } from '#lib/bridge/wire/workspaceFiles.ts';
import type { Taken, ToldEvent, ToolCall } from '../area/tool.ts';
import { keepContent, readContent, releaseContents } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { deleteFile } from '../threads/deletedFiles.ts';
import { filesPushed } from '../threads/keptFile.ts';
import { takenByDeletion, takenByWriting } from '../threads/takenFiles.ts';
import {
  findFile,
  isFilePath,
  isRepository,
  moveFile,
  placeFile,
  type StoredFile,
  type Workspace,
} from '../threads/threadFiles.ts';
import type { CommandHooks } from './hooks.ts';
import type { CommandDone } from './inside/task.ts';

type Content = Pick<StoredFile, 'sha256' | 'size'>;

/** What a command has made of the files of a conversation, before anything of it is stored. */
export interface Changes {
  written: (Content & { path: string })[];
  moved: { from: string; to: string }[];
  removed: string[];
  /** How many stay out, since a conversation never keeps them. */
  ignored: number;
  /** Why others are not stored, in sentences. */
  refused: string[];
  /** What stood there when the command began, by path; undefined where nothing did. */
  before: Map<string, string | undefined>;
}

/** What was only moved has been looked at before. */
const NOTHING = new Uint8Array();

export function changesOf(
  service: Service,
  { written, removed }: Pick<CommandDone, 'written' | 'removed'>,
  files: ReadonlyMap<string, StoredFile>,
  { refuseFile }: CommandHooks,
): Changes {
  const gone = new Set(removed.filter((path) => files.has(path)));
  const changes: Changes = {
    written: [],
    moved: [],
    removed: [],
    ignored: 0,
    refused: [],
    before: new Map(),
  };
  for (const one of written) {
    const { path } = one;
    const known = files.get(path);
    if (isIgnoredWorkspacePath(path)) {
      changes.ignored += 1;
      continue;
    }
    if (!isFilePath(path)) {
      changes.refused.push(`No file can be called “${path}”.`);
      continue;
    }
    const why = refuseFile?.({ path, bytes: 'from' in one ? NOTHING : one.bytes });
    if (why !== undefined) {
      changes.refused.push(`${path} was not stored: ${why}`);
      // Nobody loses what it was.
      if ('from' in one) gone.delete(one.from);
      continue;
    }
    if ('from' in one) {
      const from = files.get(one.from);
      if (!from) continue;
      changes.before.set(path, known?.sha256);
      if (known || !gone.delete(one.from)) changes.written.push({ ...from, path });
      else {
        changes.before.set(one.from, from.sha256);
        changes.moved.push({ from: one.from, to: path });
      }
      continue;
    }
    const sha256 = keepContent(service, one.bytes);
    if (sha256 === known?.sha256) continue;
    changes.before.set(path, known?.sha256);
    changes.written.push({ path, sha256, size: one.bytes.length });
  }
  changes.removed = [...gone];
  for (const path of gone) changes.before.set(path, files.get(path)?.sha256);
  return changes;
}

/** Whether somebody else has changed the same files since the command began. */
export function isOvertaken(service: Service, workspace: Workspace, { before }: Changes): boolean {
  return [...before].some(
    ([path, sha256]) => findFile(service, workspace, path)?.sha256 !== sha256,
  );
}

/** What the person would lose when the changes are stored. */
export function takenBy(call: ToolCall, { written, removed }: Changes): Taken[] {
  const kept = new Set(written.map(({ sha256 }) => sha256));
  return [
    ...removed.flatMap((path) => {
      const file = findFile(call.service, call.run, path);
      return file && !kept.has(file.sha256) ? takenByDeletion(call, path) : [];
    }),
    ...written.flatMap(({ path, sha256 }) => {
      const isThere = findFile(call.service, call.run, path) !== undefined;
      const bytes = isThere ? readContent(call.service, sha256) : undefined;
      return isThere ? takenByWriting(call, path, bytes && decodeText(bytes)?.text) : [];
    }),
  ];
}

/** Stores all of them, in the transaction of the caller; what is removed can be brought back. */
export function storeChanges(
  service: Service,
  run: Workspace & { id: string },
  { written, moved, removed, ignored, before }: Changes,
  stepId: string,
): ToldEvent[] {
  const writer = { isPerson: false, runId: run.id };
  for (const { from, to } of moved) {
    // Others may have been quicker.
    if (findFile(service, run, from) && !findFile(service, run, to))
      moveFile(service, run, from, to);
  }
  for (const [index, path] of removed.entries()) {
    deleteFile(service, run, path, index === 0 ? stepId : `${stepId}#${index}`);
  }
  for (const { path, ...content } of written) placeFile(service, run, path, content, writer);
  // A repository has its earlier states within, and may be large.
  const replaced = written.flatMap(({ path }) =>
    isRepository(path) ? (before.get(path) ?? []) : [],
  );
  if (replaced.length > 0) {
    service.database.afterCommit(() => releaseContents(service, replaced));
  }
  const listed = written.filter(({ path }) => !isRepository(path));
  return filesPushed(listed, ignored);
}
