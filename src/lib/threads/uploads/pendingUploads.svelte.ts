import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { getCloudSession, whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';

/** The composer that files were given to; another one may be in view when they have arrived. */
export interface ComposerContext {
  readonly threadId: string;
  /** In the place of the file that lies at `replaces`, if that is there. */
  attach(attachment: MessageAttachment, replaces?: string): void;
  /** Tells the person something beside that composer. */
  note(text: string): void;
}

/** A file that stands in a composer, and is not with the service yet. */
export interface PendingUpload {
  readonly id: string;
  readonly name: string;
  readonly mimeType: string;
  readonly size: number;
  /** The thread that it goes to or, at the start of one, the key of the draft. */
  readonly thread: string;
  readonly file: File;
  /** A picked file is uploaded by the start of its conversation. */
  readonly state: 'picked' | 'uploading' | 'failed';
  /** Where the file lies whose place it takes once it has arrived. */
  readonly replaces: string | undefined;
  /** Takes it out of an upload that is under way. */
  readonly stop: AbortController;
}

/** Of all composers of the page: a file stays where it was given when the person goes elsewhere. */
let pending = $state.raw<readonly PendingUpload[]>([]);

let stopGuard = () => {};

/** Files of one name may come at the same time. */
let lastStamp = 0;
const nextStamp = () => (lastStamp = Math.max(Date.now(), lastStamp + 1));

export function pendingUploadsOf(thread: string): readonly PendingUpload[] {
  return pending.filter((upload) => upload.thread === thread);
}

export function addPending(
  thread: string,
  files: readonly File[],
  state: PendingUpload['state'],
  replaces?: string,
): PendingUpload[] {
  const added = files.map((file) => ({
    id: `pending_${nextStamp()}_${file.name}`,
    name: file.name,
    mimeType: file.type || 'application/octet-stream',
    size: file.size,
    thread,
    file,
    state,
    replaces,
    stop: new AbortController(),
  }));
  pending = [...pending, ...added];
  // Only the page has them. Who signs out ends all guards, so each new file stands up for them again.
  stopGuard();
  stopGuard = guardUnsaved(() => pending.length > 0);
  return added;
}

export function changePending(ids: readonly string[], state: PendingUpload['state']): void {
  pending = pending.map((upload) => (ids.includes(upload.id) ? { ...upload, state } : upload));
}

/** Takes files out, also while they are being uploaded. */
export function removePending(ids: readonly string[]): void {
  const gone = pending.filter(({ id }) => ids.includes(id));
  pending = pending.filter((upload) => !gone.includes(upload));
  for (const { stop } of gone) stop.abort();
}

export const isPending = (id: string) => pending.some((upload) => upload.id === id);

/** The threads in which a message waits for its files. */
let waiting = $state.raw<readonly string[]>([]);

export const messageWaits = (thread: string) => waiting.includes(thread);

/** The words stay where they are until the files have arrived; false when they wait already. */
export function holdMessage(thread: string): boolean {
  if (messageWaits(thread)) return false;
  waiting = [...waiting, thread];
  return true;
}

/** False when the person has thought better of it. */
export function releaseMessage(thread: string): boolean {
  const waited = messageWaits(thread);
  waiting = waiting.filter((other) => other !== thread);
  return waited;
}

// Nothing of one person may be sent as another's.
whenPersonGone(() => {
  waiting = [];
  // Without an address, nobody was known before.
  if (getCloudSession().email !== null) removePending(pending.map(({ id }) => id));
});
