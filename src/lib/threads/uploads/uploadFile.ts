import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { LARGEST_FILE } from '#lib/bridge/files/blobRoutes.ts';
import { isDesktop } from '#lib/core/platform.ts';
import { formatBytes } from '#lib/core/numberTexts.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';
import { UploadRefused } from './uploadRefused.ts';

export interface UploadPlace {
  threadId?: string;
  projectId?: string | null;
}

/** Brings a file to the service, into the workspace of a thread when one is named. */
export async function uploadFile(
  file: File,
  { threadId, projectId }: UploadPlace = {},
  signal?: AbortSignal,
): Promise<MessageAttachment> {
  const path = isDesktop ? getBridge().getPathForFile(file) : '';
  if (path !== '' && threadId !== undefined) return uploadFromDisk(path, threadId, projectId);
  refuseTooLarge(file);
  const upload = {
    name: file.name,
    bytes: await readFile(file),
    mimeType: file.type || 'application/octet-stream',
    ...(threadId !== undefined && { threadId }),
    ...(projectId && { projectId }),
  };
  const answer = await getBridge().invoke('attachment:upload', upload, signal && { signal });
  if (!answer.ok) throw refusalFor(answer.error);
  return answer.attachment;
}

/** The desktop's shell reads its disk itself. */
async function uploadFromDisk(
  path: string,
  threadId: string,
  projectId: string | null = null,
): Promise<MessageAttachment> {
  const where = { threadId, projectId, filePaths: [path] };
  const [attachment] = await getBridge().invoke('file:uploadFromPaths', where);
  if (!attachment) throw new UploadRefused(translate('chat.uploads.unreadable'));
  return attachment;
}

/** Before anything is read: a file of some gigabytes would end the page. */
export function refuseTooLarge({ size }: File): void {
  if (size <= LARGEST_FILE) return;
  const max = formatBytes(LARGEST_FILE, currentLocale());
  throw new UploadRefused(translate('chat.uploads.tooLarge', { max }));
}

/** A folder is dropped as a file that nobody can read, and one that was moved is gone. */
async function readFile(file: File): Promise<ArrayBuffer> {
  try {
    return await file.arrayBuffer();
  } catch {
    throw new UploadRefused(translate('chat.uploads.unreadable'));
  }
}

/** Some reasons are sentences for the person; the others begin with the kind of the failure. */
function refusalFor(error: string): UploadRefused {
  const kind = failureKind({ kind: error.replace(/:[^]*/, '') });
  const isSentence = kind === 'unknown' && error.endsWith('.');
  return new UploadRefused(isSentence ? error : failureText({ kind, message: error }), kind);
}
