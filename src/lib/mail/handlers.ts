import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { MailAttachment } from './records.ts';

interface Wanted {
  artifactIds: readonly string[];
  /** What the mail carries already. */
  heldBytes?: number;
  threadId?: string | null;
}

/** What became of one of them: an attachment, or why there is none. */
export interface AttachLine {
  artifactId: string;
  attachment?: MailAttachment | undefined;
  reason?: string | undefined;
}

export type LibraryAttachAnswer = { ok: true; lines: AttachLine[] } | { ok: false; error: string };

/** The channels of the area that the page answers itself. */
export const mailHandlers = { 'attachment:fromDovrane': pageChannel(attachFromLibrary) };

async function attachFromLibrary(
  { artifactIds, heldBytes = 0, threadId }: Partial<Wanted>,
  { invoke, signal }: PageTools,
): Promise<LibraryAttachAnswer> {
  const ids = (artifactIds ?? []).filter((id) => typeof id === 'string');
  if (ids.length === 0) return { ok: false, error: 'attachment:fromDovrane requires artifactIds' };
  try {
    const { attachments } = await invoke(
      'mail:makeAttachments',
      {
        artifactIds: ids.map(bareArtifactId),
        heldBytes: Math.max(0, Math.floor(heldBytes)),
        ...(typeof threadId === 'string' && { threadId }),
      },
      signal && { signal },
    );
    const lines = attachments.map((made, at) => ({ ...made, artifactId: ids[at] ?? '' }));
    return { ok: true, lines };
  } catch (failure) {
    return { ok: false, error: failureText(failure) };
  }
}
