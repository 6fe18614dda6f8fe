import type { FileAccessReason } from '#lib/bridge/failures/failure.ts';
import type { RefusedReference } from './fileReference.ts';

/** The key of the text that says why a file cannot be had here. */
export function refusalText(reason: FileAccessReason | RefusedReference) {
  return reason === 'escapes-workspace'
    ? 'chat.fileOpOutOfWorkspace'
    : (`chat.threadAsset.${reason}` as const);
}
