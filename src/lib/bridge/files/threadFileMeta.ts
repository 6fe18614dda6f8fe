import * as v from 'valibot';
import type { ApiClient } from '../api/webApiClient.ts';
import type { FileState } from '../channels/threadFiles.ts';
import { fileAccessReason, memberOf } from '../failures/failure.ts';
import { isIgnoredWorkspacePath } from '../wire/workspaceFiles.ts';
import { sandboxRelative } from '../wire/workspacePaths.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';
import { notKept, threadFileFailure, type ThreadFileFailure } from './threadFileFailure.ts';

const metaSchema = v.object({
  exists: v.literal(true),
  bytes: v.optional(v.number(), 0),
  mtimeMs: v.optional(v.number(), 0),
});

/** Whether a thread has a file, how large it is, and when it was written. */
export async function threadFileMeta(
  client: Pick<ApiClient, 'get'>,
  threadId: string,
  path: string,
): Promise<FileState | ThreadFileFailure> {
  if (isIgnoredWorkspacePath(sandboxRelative(path))) return notKept();
  const { err, res } = await client.get(threadFileAssetPath(threadId, path, '?meta=1'));
  if (err) return threadFileFailure(err);
  const meta = v.safeParse(metaSchema, res);
  if (meta.success) return { ok: true, ...meta.output };
  const reason = fileAccessReason(memberOf(res, 'reason'));
  return { ok: true, exists: false, bytes: 0, mtimeMs: 0, ...(reason && { reason }) };
}
