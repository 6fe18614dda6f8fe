import * as v from 'valibot';
import { anchorSchema } from './anchors.ts';
import { isoDateTime } from './dateTime.ts';
import { uuidSchema } from './identifiers.ts';

export const COMMENT_PAGE_SIZE = 100;
export const COMMENT_PAGE_MAX = 500;
export const COMMENT_CURSOR_MAX = 200;

const personSchema = v.object({ id: v.string(), name: v.string() });
const bodySchema = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(10_000));
const anchorOrNone = v.nullish(anchorSchema, null);

export const commentSchema = v.object({
  id: uuidSchema,
  /** The id that the writing client gave. */
  clientId: v.nullable(v.string()),
  parentId: v.nullable(uuidSchema),
  author: v.nullable(personSchema),
  /** The author as written in an imported file. */
  fileAuthor: v.nullish(v.string(), null),
  body: v.string(),
  mentions: v.array(
    v.variant('kind', [
      v.object({
        kind: v.literal('person'),
        id: v.string(),
        name: v.nullable(v.string()),
        removed: v.boolean(),
      }),
      v.object({ kind: v.literal('agent'), name: v.string() }),
    ]),
  ),
  anchor: v.nullable(anchorSchema),
  status: v.picklist(['open', 'resolved']),
  resolvedBy: v.nullable(personSchema),
  resolvedAt: v.nullable(v.string()),
  createdAt: v.string(),
  updatedAt: v.nullable(v.string()),
  canDelete: v.boolean(),
  etag: v.optional(v.string()),
});

export type CommentRecord = v.InferOutput<typeof commentSchema>;

/** One page of comments. */
export const commentListSchema = v.object({
  comments: v.array(commentSchema),
  total: v.pipe(v.number(), v.integer(), v.minValue(0)),
  next: v.nullable(v.string()),
  canComment: v.boolean(),
});

/** What a person writes. */
export const newCommentSchema = v.object({
  clientId: uuidSchema,
  body: bodySchema,
  mentions: v.optional(
    v.pipe(
      v.array(
        v.variant('kind', [
          v.object({ kind: v.literal('person'), id: uuidSchema }),
          v.object({ kind: v.literal('agent') }),
        ]),
      ),
      v.maxLength(50),
    ),
    [],
  ),
  anchor: anchorOrNone,
  parentId: v.optional(uuidSchema),
});

const importedWords = {
  author: v.pipe(v.string(), v.trim(), v.maxLength(200)),
  createdAt: isoDateTime({ offset: true, local: true }),
  body: bodySchema,
};

/** The comments found in an imported file. */
export const importedCommentsSchema = v.object({
  comments: v.pipe(
    v.array(
      v.object({
        key: v.pipe(v.string(), v.minLength(1), v.maxLength(200)),
        ...importedWords,
        resolved: v.boolean(),
        anchor: v.nullable(anchorSchema),
        replies: v.pipe(v.array(v.object(importedWords)), v.maxLength(200)),
      }),
    ),
    v.minLength(1),
    v.maxLength(500),
  ),
});

export type ImportedComment = v.InferInput<typeof importedCommentsSchema>['comments'][number];

/** What became of a comment that mentions the agent. */
export const handoverResultSchema = v.nullable(
  v.variant('handedOver', [
    v.object({ handedOver: v.literal(true), threadId: uuidSchema, runId: uuidSchema }),
    v.object({
      handedOver: v.literal(false),
      reason: v.picklist(['agent_no_thread', 'agent_not_a_writer', 'agent_failed']),
    }),
  ]),
);

/** How a comment is referred to from elsewhere. */
export const commentReferenceSchema = v.object({
  kind: v.literal('artifactComment'),
  artifactId: uuidSchema,
  title: v.string(),
  commentId: uuidSchema,
  anchor: v.nullable(anchorSchema),
});

export function commentAuthorName(comment: Pick<CommentRecord, 'fileAuthor' | 'author'>): string {
  return comment.fileAuthor ?? comment.author?.name ?? '';
}
