import { route } from '#lib/bridge/channels/route.ts';
import type { BlogPost, PublishedPost } from '#lib/bridge/wire/blogPosts.ts';

/** What somebody asks of the assistant while they write, and where they are. */
export interface AssistantQuestion {
  message: string;
  sectionId: string;
  /** The id of the block in which they write. */
  blockId?: string | undefined;
}

export const assistantRoutes = {
  'lesson:askAssistant': route<
    AssistantQuestion & { artifactId: string },
    { threadId: string; runId: string }
  >()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/assistant',
    body: ({ message, sectionId, blockId }) => ({ message, sectionId, blockId }),
  }),
};

interface OfLesson {
  artifactId: string;
}

/** The blog of the service, for its administrator. */
export const blogRoutes = {
  'blog:publish': route<OfLesson & { post: BlogPost }, { slug: string }>()({
    method: 'POST',
    address: '/v1/admin/blog',
    query: ({ artifactId }) => ({ artifact: artifactId }),
    body: ({ post }) => post,
  }),
  'blog:posts': route<OfLesson, readonly PublishedPost[]>()({
    method: 'GET',
    address: '/v1/admin/blog',
    query: ({ artifactId }) => ({ artifact: artifactId }),
  }),
  'blog:takeDown': route<{ slug: string; locale: string }, object>()({
    method: 'DELETE',
    address: '/v1/admin/blog/:slug/:locale',
  }),
};
