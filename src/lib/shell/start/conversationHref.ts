import { withQuery } from '#lib/core/routes/address.ts';

/** The start page with a conversation. */
export const conversationHref = (threadId: string) => withQuery('/', { thread: threadId });
