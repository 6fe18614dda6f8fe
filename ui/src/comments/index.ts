export type { Comment } from './comment.ts';
export { default as CommentThread } from './CommentThread.svelte';
