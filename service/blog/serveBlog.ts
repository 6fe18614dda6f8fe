import type { Hono } from 'hono';
import { findArtifact, findArtifactFile } from '../artifacts/artifacts.ts';
import { notFound, problem } from '../common/refusal.ts';
import { sendContent } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { findLink, isOpen } from '../sharing/links.ts';
import { isInPost, postsAt } from './posts.ts';
import { postPage, postPolicy } from './postPage.ts';

/** What everybody may read, also without an account. */
export function serveBlog(app: Hono<Env>, service: Service): void {
  app.get('/blog/:slug', (c) => {
    const [shown, ...others] = postsAt(service, c.req.param('slug'), c.req.query('lang') ?? '');
    if (!shown) return problem(c, notFound('post'));
    c.header('Cache-Control', 'no-cache');
    c.header('Content-Security-Policy', postPolicy(shown.post));
    return c.html(postPage(shown, others));
  });

  // Links for posts are no links to a lesson: of its files, they open those that a post shows.
  app.get('/api/share/:code/asset/:path{.+}', (c, next) => {
    const { code, path } = c.req.param();
    const link = findLink(service, code);
    if (!link?.forPosts) return next();
    const isThere =
      isOpen(service, link) &&
      findArtifact(service, link.artifactId)?.deletedAt === null &&
      isInPost(service, code, path);
    const file = isThere ? findArtifactFile(service, link.artifactId, path) : undefined;
    c.header('Cache-Control', 'no-cache');
    return file ? sendContent(c, service, file) : problem(c, notFound('file'));
  });
}
