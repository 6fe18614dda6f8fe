import * as v from 'valibot';

// A post of the blog, as the editor of lessons sends it. Texts may hold the marks that those of lessons have.

const text = v.pipe(v.string(), v.maxLength(200_000));
const line = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(500));
/** Nothing that could run, whatever a lesson names. */
const picture = v.pipe(v.string(), v.maxLength(2000), v.regex(/^(https?:\/\/|\/(?!\/))/i));

const blockSchema = v.variant('type', [
  v.object({ type: v.literal('paragraph'), text }),
  v.object({
    type: v.literal('heading'),
    level: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(6)),
    text,
  }),
  v.object({
    type: v.literal('image'),
    url: picture,
    alt: text,
    credit: v.optional(text),
  }),
  v.object({ type: v.literal('list'), ordered: v.boolean(), items: v.array(text) }),
  v.object({ type: v.literal('quote'), text, cite: v.optional(text) }),
  v.object({ type: v.literal('callout'), variant: text, text }),
  v.object({ type: v.literal('code'), lang: text, text }),
]);

/** What a post is founded on. Texts name one by its number: "[1]". */
const sourceSchema = v.object({
  n: text,
  title: text,
  label: text,
  url: text,
  authors: text,
  year: text,
  publisher: text,
});

export const SLUG = /^[\p{L}\p{N}]+(?:-[\p{L}\p{N}]+)*$/u;
export const SLUG_MAX = 100;

export const blogPostSchema = v.object({
  /** The same for all language versions of a post. */
  translationKey: line,
  locale: v.pipe(v.string(), v.regex(/^[a-z]{2,3}(-[a-z\d]{2,8})*$/i)),
  slug: v.pipe(v.string(), v.maxLength(SLUG_MAX), v.regex(SLUG)),
  status: v.optional(v.picklist(['published', 'draft']), 'published'),
  title: line,
  subtitle: v.optional(text),
  excerpt: v.optional(text),
  author: v.optional(text),
  tags: v.optional(v.pipe(v.array(line), v.maxLength(50)), []),
  coverImage: v.optional(v.object({ url: picture, alt: text })),
  seo: v.optional(v.unknown()),
  blocks: v.pipe(v.array(blockSchema), v.maxLength(5000)),
  sources: v.optional(v.array(sourceSchema), []),
});

export type BlogPost = v.InferOutput<typeof blogPostSchema>;
export type BlogBlock = BlogPost['blocks'][number];
export type BlogSource = BlogPost['sources'][number];

/** What is known of a post that a lesson became, for whoever publishes it again. */
export interface PublishedPost extends Pick<
  BlogPost,
  'slug' | 'locale' | 'tags' | 'excerpt' | 'coverImage'
> {
  /** An ISO date-time. */
  publishedAt: string;
}

/** Another post has this address in this language. */
export const ADDRESS_TAKEN = 'address_taken';
