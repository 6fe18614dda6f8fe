import * as v from 'valibot';
import { ADDRESS_TAKEN, blogPostSchema } from '#lib/bridge/wire/blogPosts.ts';
import { blogRoutes } from '#lib/editors/lessons/channels.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { MEGABYTE } from '../common/body.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { ownTarget } from '../sharing/targets.ts';
import { isBlogAdmin } from './blogAdmin.ts';
import { findPost, postsOf, removePost, storePost } from './posts.ts';

/** A long text, without its pictures. */
const LONGEST_POST = 8 * MEGABYTE;

const ofLesson = v.object({ artifact: v.optional(v.string()) });

export const blogChannels = answerChannels(blogRoutes, {
  'blog:publish': endpoint({
    body: blogPostSchema,
    query: ofLesson,
    limit: LONGEST_POST,
    handle({ service, account, body: post, query: { artifact } }) {
      const own = lessonOf(service, account.id, artifact);
      if ('ok' in own) return own;
      const { id: artifactId } = own;
      const there = findPost(service, post.slug, post.locale);
      if (there && there.artifactId !== artifactId) {
        return refuse(409, 'Another post has this address.', { reason: ADDRESS_TAKEN });
      }
      storePost(service, { accountId: account.id, artifactId, post });
      return reply({ slug: post.slug }, { status: there ? 200 : 201 });
    },
  }),
  'blog:posts': endpoint({
    query: ofLesson,
    handle({ service, account, query: { artifact } }) {
      const own = lessonOf(service, account.id, artifact);
      if ('ok' in own) return own;
      const posts = own.id === null ? [] : postsOf(service, own.id);
      return reply(
        posts.map(({ post: { slug, locale, tags, excerpt, coverImage }, publishedAt }) => ({
          slug,
          locale,
          tags,
          excerpt,
          coverImage,
          publishedAt: iso(publishedAt),
        })),
      );
    },
  }),
  'blog:takeDown': endpoint({
    handle({ service, account, params: { slug, locale } }) {
      if (!isBlogAdmin(service, account.id)) return NOT_ADMIN;
      if (!findPost(service, slug, locale)) return notFound('post');
      removePost(service, slug, locale);
      return reply({});
    },
  }),
});

const NOT_ADMIN = refuse(403, 'Only the administrator of the blog may do that.');

/** Null for a post that comes of none. Nobody publishes what belongs to somebody else. */
function lessonOf(
  service: Service,
  accountId: string,
  artifact: string | undefined,
): { id: string | null } | Refusal {
  if (!isBlogAdmin(service, accountId)) return NOT_ADMIN;
  if (artifact === undefined) return { id: null };
  const own = ownTarget(service, accountId, { targetType: 'artifact', targetId: artifact });
  return own.ok ? { id: own.id } : own;
}
