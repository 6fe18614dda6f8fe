import { failureKind, needsThePerson } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { START_FILES_MAX } from '#lib/core/routes/threads.ts';
import type { ComposerDraft } from './composer/composerDraft.svelte.ts';
import { bringConversationTexts } from './conversationTexts.ts';
import { handOverTyping, takeTyping } from './start/handOvers.ts';
import { changePending, pendingUploadsOf, removePending } from './uploads/pendingUploads.svelte.ts';
import { UploadRefused } from './uploads/uploadRefused.ts';
import { noteInThread } from './workspace/threadNotices.ts';

/** Where a new conversation begins, and with what. */
export interface Start {
  project: string | null;
  /** The id of an artefact to work on. */
  attach: string | null;
  /** The keys of files in OneDrive and SharePoint that come along. */
  microsoft?: readonly string[];
}

/** What starts a conversation, and what that then says; to be called as soon as one is likely. */
export async function starter() {
  const [start] = await Promise.all([
    import('./start/startConversation.ts'),
    bringConversationTexts(),
  ]);
  return start;
}

/** The start of a conversation from the home page, as its composer shows it. */
export class Starting {
  /** The words with which one is being started. */
  sending = $state.raw<string | null>(null);
  /** Why it did not work. */
  refusal = $state.raw<string | null>(null);
  signInAgain = $state(false);
  /** No answer of the service's was the reason. */
  #unreached = false;

  /** For when the service is back: what was said of the connection no longer holds. */
  forgetUnreached(): void {
    if (this.#unreached) this.refusal = null;
  }

  /**
   * Sends what the composer holds; the page of the new conversation opens by itself, and takes along
   * what is typed meanwhile.
   */
  async startFromComposer({ project, attach }: Start, draft: ComposerDraft): Promise<void> {
    if (draft.text.trim() === '' || this.sending !== null) return;
    // The others go along to the composer of the new conversation.
    const files = pendingUploadsOf(draft.key).slice(0, START_FILES_MAX);
    const picked = files.map(({ id }) => id);
    changePending(picked, 'uploading');
    const words = draft.take();
    this.sending = words.text;
    this.refusal = null;
    this.signInAgain = false;
    noteInThread(draft.key, null);
    try {
      const [{ startConversation, startedFile }, { tellRefusedRun }] = await Promise.all([
        starter(),
        import('./tellRefusedRun.ts'),
      ]);
      const draftEtag = await words.draftEtag;
      const started = await startConversation(words.text, {
        id: words.id,
        projectId: project,
        settings: draft.options,
        draftEtag,
        files: files.map(({ file }) => file),
        stored: words.attachments.map(startedFile),
        onstarted: () => {
          words.arrived(draftEtag);
          removePending(picked);
        },
        onopening: (threadId) => handOverTyping(threadId, draft),
        ...(attach !== null && { attach }),
      });
      // Whoever opens the page later has gone on with something else here.
      if (started) takeTyping(started.threadId);
      tellRefusedRun(started);
    } catch (failure) {
      words.comeBack();
      changePending(picked, 'picked');
      this.signInAgain = needsThePerson(failure) || failureKind(failure) === 'unauthorized';
      if (!this.signInAgain) {
        this.refusal = failure instanceof UploadRefused ? failure.message : failureText(failure);
      }
      // Code that could not be fetched counts too; it fails as an error of no kind.
      this.#unreached = ['network', 'unknown'].includes(failureKind(failure));
    }
    this.sending = null;
  }
}
