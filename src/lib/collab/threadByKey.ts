import { toast, type Comment } from '@dovrane/ui';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { commentFailure, commentOf } from './comments/threadWords.ts';
import type { CommentsStore } from './commentsStore.ts';
import { commentThreadsOf } from './commentThreads.ts';
import { storeCurrent } from './storeCurrent.ts';
import { collabWords } from './words.ts';

export interface ReadThread {
  /** In their order; the first one began the thread. */
  comments: readonly Comment[];
  resolved: boolean;
  /** Nobody answers what was not sent yet. */
  canAnswer: boolean;
}

/** One thread by itself, for whoever shows it where it belongs. What is drawn with `read` follows the thread. */
export function threadByKey(store: CommentsStore) {
  const held = storeCurrent(store);
  const words = collabWords();
  const find = (key: string) => {
    const { comments, pending } = held.current;
    return commentThreadsOf(comments, pending, words('cmYou')).find((one) => one.key === key);
  };
  const tellFailure = (change: Promise<void>) =>
    void change.catch((thrown: unknown) => toast(failureText(commentFailure(thrown)), 'bad'));
  return {
    read(key: string): ReadThread | undefined {
      const thread = find(key);
      if (!thread) return undefined;
      const comments = [thread, ...thread.replies].map((said) => commentOf(said, words, undefined));
      const canAnswer = held.current.canComment && !thread.pending;
      return { comments, resolved: thread.resolved, canAnswer };
    },
    reply(key: string, body: string): void {
      const thread = find(key);
      if (thread) tellFailure(store.reply(thread.id, body));
    },
    toggleResolved(key: string): void {
      const thread = find(key);
      if (thread) tellFailure(store.setResolved(thread.id, !thread.resolved));
    },
  };
}
