import { createContext } from 'svelte';

/** What a page does for the feed that it shows. */
export interface FeedHost {
  readonly threadId: string;
  /** Steps and cards are unfolded from the start. */
  readonly detailed: boolean;
  /** The person reads further up, and has this before their eyes. */
  isRead?: ((part: Element) => boolean) | undefined;
  openFile(path: string, line?: number): void;
  /** The address of a file of the thread, for images; undefined for a path that leads elsewhere. */
  fileHref(path: string): string | undefined;
  /** Shows another answer to the same question; places count from 0. */
  pickAnswer(group: string, place: number): void;
  /** Takes away a card that stands on this page alone. */
  closeCard?: ((feedKey: string) => void) | undefined;
  editImage?: ((path: string, subject: string) => void) | undefined;
  /** Shows an artefact beside the conversation. */
  openArtifact?: ((artifactId: string) => void) | undefined;
  /** Where a run is told in every detail. */
  runHref?: ((runId: string) => string) | undefined;
  /** The run that is told beside the conversation. */
  readonly openRun?: string | null | undefined;
  relaunch?: ((runId: string) => void) | undefined;
  /** The row of a question that no agent answers any more, and which can be asked again. */
  readonly unanswered?: string | undefined;
  askAgain?: (() => void) | undefined;
  /** The search at which the address of the page points. */
  readonly searchId?: string | undefined;
}

export const [getFeedHost, setFeedHost] = createContext<FeedHost>();

/** Whether the person has sent a file of the thread with a message that the feed shows. */
export const [getIsSent, setIsSent] = createContext<(path: string) => boolean>();
