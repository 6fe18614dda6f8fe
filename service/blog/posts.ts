import * as v from 'valibot';
import { blogPostSchema, type BlogPost } from '#lib/bridge/wire/blogPosts.ts';
import { findArtifact } from '../artifacts/artifacts.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

export const blogMigrations: Migrations = {
  area: 'blog',
  steps: [
    `CREATE TABLE blog_posts (
      slug TEXT NOT NULL,
      locale TEXT NOT NULL,
      translation_key TEXT NOT NULL,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      artifact_id TEXT,
      post TEXT NOT NULL,
      media TEXT NOT NULL,
      published_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      PRIMARY KEY (slug, locale)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX translations_of_post ON blog_posts (translation_key);`,
  ],
};

const postRow = v.object({
  artifactId: v.nullable(v.string()),
  post: v.pipe(
    v.string(),
    v.transform((text): unknown => JSON.parse(text)),
    blogPostSchema,
  ),
  publishedAt: v.number(),
  updatedAt: v.number(),
});
export type StoredPost = v.InferOutput<typeof postRow>;

const read = (rows: unknown) => v.parse(v.array(postRow), rows);

export function findPost({ database: { sql } }: Service, slug: string, locale: string) {
  return read(sql.all`SELECT artifact_id AS artifactId, post, published_at AS publishedAt,
      updated_at AS updatedAt FROM blog_posts WHERE slug = ${slug} AND locale = ${locale}`)[0];
}

/** What a lesson became, in all languages. */
export const postsOf = ({ database: { sql } }: Service, artifactId: string) =>
  read(sql.all`SELECT artifact_id AS artifactId, post, published_at AS publishedAt,
      updated_at AS updatedAt FROM blog_posts WHERE artifact_id = ${artifactId}
    ORDER BY updated_at DESC`);

/**
 * What stands at an address, and the same in other languages; the one that was asked for comes first, or else the one that was
 * published first. Drafts are nobody's, and what became of a lesson in the trash is away with it.
 */
export function postsAt(service: Service, slug: string, locale: string): StoredPost[] {
  const { sql } = service.database;
  const all = read(sql.all`SELECT artifact_id AS artifactId, post, published_at AS publishedAt,
      updated_at AS updatedAt FROM blog_posts WHERE translation_key IN
        (SELECT translation_key FROM blog_posts WHERE slug = ${slug})
    ORDER BY published_at, locale`);
  const shown = all.filter(
    ({ post, artifactId }) =>
      post.status === 'published' &&
      (artifactId === null || findArtifact(service, artifactId)?.deletedAt === null),
  );
  const isHere = ({ post }: StoredPost) => post.slug === slug;
  const isMeant = ({ post }: StoredPost) => post.locale.toLowerCase() === locale.toLowerCase();
  const first =
    shown.find((one) => isHere(one) && isMeant(one)) ??
    shown.find(isMeant) ??
    shown.find(isHere) ??
    shown[0];
  return first ? [first, ...shown.filter((one) => one !== first)] : [];
}

interface NewPost {
  accountId: string;
  artifactId: string | null;
  post: BlogPost;
}

/** A lesson has one post in each language: under a new address, the old one is gone. */
export function storePost(service: Service, { accountId, artifactId, post }: NewPost): void {
  const { sql, transaction } = service.database;
  const { slug, locale, translationKey } = post;
  const now = service.clock.now();
  const media = JSON.stringify(ownMediaIn(post).map(({ code, path }) => `${code}/${path}`));
  transaction(() => {
    sql.run`DELETE FROM blog_posts
      WHERE artifact_id = ${artifactId} AND locale = ${locale} AND slug <> ${slug}`;
    sql.run`INSERT INTO blog_posts (slug, locale, translation_key, account_id, artifact_id, post,
        media, published_at, updated_at)
      VALUES (${slug}, ${locale}, ${translationKey}, ${accountId}, ${artifactId},
        ${JSON.stringify(post)}, ${media}, ${now}, ${now})
      ON CONFLICT DO UPDATE SET translation_key = excluded.translation_key,
        artifact_id = excluded.artifact_id, post = excluded.post, media = excluded.media,
        updated_at = excluded.updated_at`;
  });
}

export function removePost({ database: { sql } }: Service, slug: string, locale: string): void {
  sql.run`DELETE FROM blog_posts WHERE slug = ${slug} AND locale = ${locale}`;
}

/** What goes with a lesson that is deleted for good. */
export function removePostsOf({ database: { sql } }: Service, _: string, artifactId: string): void {
  sql.run`DELETE FROM blog_posts WHERE artifact_id = ${artifactId}`;
}

/** Whether a post that can be read shows this file of a lesson. */
export function isInPost({ database: { sql } }: Service, code: string, path: string): boolean {
  const named = `${code}/${path}`;
  const row = sql.get`SELECT 1 FROM blog_posts, json_each(media)
    WHERE json_each.value = ${named} AND post ->> '$.status' = 'published'`;
  return row !== undefined;
}

interface OwnMedium {
  code: string;
  path: string;
}

/** A file of a lesson, by the address that its share gives it. */
export function ownMedium(address: string): OwnMedium | undefined {
  const { pathname } = new URL(address, 'http://here.invalid');
  const [, code = '', path = ''] = /^\/api\/share\/([^/]+)\/asset\/(.+)$/.exec(pathname) ?? [];
  try {
    return code ? { code, path: decodeURIComponent(path) } : undefined;
  } catch {
    // An address that nobody made of a path.
    return undefined;
  }
}

const ownMediaIn = ({ coverImage, blocks }: BlogPost): OwnMedium[] =>
  [coverImage, ...blocks.filter((block) => block.type === 'image')].flatMap(
    (picture) => (picture && ownMedium(picture.url)) ?? [],
  );
