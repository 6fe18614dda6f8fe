import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { ComposerContext } from './pendingUploads.svelte.ts';

/** Copies a document of the library into a conversation, for its next message; false when that fails. */
export async function attachFromDrive(
  artifactId: string,
  { threadId, attach, note }: ComposerContext,
): Promise<boolean> {
  const refused = (error: string) => {
    note(translate('chat.attachDriveFailed', { error }));
    return false;
  };
  try {
    const answer = await getBridge().invoke('attachment:fromDrive', { threadId, artifactId });
    if (!answer.ok) return refused(answer.error);
    attach(answer.attachment);
    return true;
  } catch (failure) {
    return refused(failureText(failure));
  }
}
