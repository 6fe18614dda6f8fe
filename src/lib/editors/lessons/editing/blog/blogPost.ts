import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { readLesson, type FlowBlock, type Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import type { BlogBlock, BlogPost, BlogSource } from '#lib/bridge/wire/blogPosts.ts';

/** What the form says of a post. */
export interface BlogPublishOptions extends Pick<
  BlogPost,
  'translationKey' | 'locale' | 'slug' | 'title'
> {
  status?: BlogPost['status'];
  subtitle?: string;
  excerpt?: string;
  author?: string;
  tags?: string[];
  coverImage?: BlogPost['coverImage'] | null;
  /** One of the lesson's own, in its place. */
  picture?: MediaRef | undefined;
  seo?: unknown;
}

/** Where readers find a picture; undefined for one that nobody could. */
export type PictureAddress = (media: MediaRef) => string | undefined;

/** What the blog has a form for. */
const PROFILE = [
  'paragraph',
  'heading',
  'image',
  'list',
  'quote',
  'callout',
  'code_snippet',
] as const;

/** A block as the blog has it; undefined for a picture that was never chosen. */
export function flowBlockToBlog(
  { type, variant, props }: FlowBlock,
  addressOf: PictureAddress,
): BlogBlock | undefined {
  switch (type) {
    case 'paragraph':
      return { type, text: readProps(type, props).text };
    case 'heading': {
      const level = Number(/^h([1-6])$/.exec(variant)?.[1] ?? 2);
      return { type, level, text: readProps(type, props).text };
    }
    case 'image': {
      const { image, credit } = readProps(type, props);
      const url = image && addressOf(image);
      const said = credit || image?.credit;
      return url ? { type, url, alt: image.alt, ...(said && { credit: said }) } : undefined;
    }
    case 'list': {
      const items = readProps(type, props).items.map(({ text }) => text);
      return { type, ordered: variant === 'numbered', items };
    }
    case 'quote': {
      const { text, author } = readProps(type, props);
      return { type, text, ...(author && { cite: author }) };
    }
    case 'callout': {
      const { kind, body } = readProps(type, props);
      return { type, variant: kind, text: body };
    }
    case 'code_snippet': {
      const { language, code } = readProps(type, props);
      return { type: 'code', lang: language, text: code };
    }
    default:
      throw new Error(
        `flowBlockToBlog: unmapped flow block type "${type}" — not part of the blog profile`,
      );
  }
}

interface MadePost {
  post: BlogPost;
  /** The types of blocks that could not go along, each once. */
  skipped: string[];
}

/** The post that a lesson makes. One without blocks and cover says nothing. */
export function postOfLesson(
  flow: unknown,
  options: BlogPublishOptions,
  addressOf: PictureAddress,
): MadePost {
  const sections = readLesson(flow)?.sections ?? [];
  const all = sections.flatMap(({ blocks }) => blocks);
  const blocks = sections.flatMap(({ title, blocks }): BlogBlock[] => {
    const own = blocks
      .filter(isInProfile)
      .flatMap((block) => flowBlockToBlog(block, addressOf) ?? []);
    // One section alone has the title of the post above it.
    const isNamed = title !== '' && sections.length > 1 && own.length > 0;
    return isNamed ? [{ type: 'heading', level: 2, text: title }, ...own] : own;
  });
  const skipped = new Set(all.filter((one) => !isInProfile(one)).map(({ type }) => type));
  for (const type of ['', 'hero_cover', 'references']) skipped.delete(type);
  const { subtitle, excerpt, author, tags = [], status = 'published', seo } = options;
  const coverImage =
    options.coverImage ?? coverFrom(options.picture, addressOf) ?? coverAmong(all, addressOf);
  const { translationKey, locale, slug, title } = options;
  return {
    post: {
      translationKey,
      locale,
      slug,
      status,
      title,
      ...(subtitle && { subtitle }),
      ...(excerpt && { excerpt }),
      ...(author && { author }),
      tags,
      ...(coverImage && { coverImage }),
      ...(seo !== undefined && { seo }),
      blocks,
      sources: all.flatMap(sourcesIn),
    },
    skipped: [...skipped],
  };
}

const isInProfile = ({ type }: FlowBlock) => PROFILE.some((one) => one === type);

function coverAmong(all: readonly FlowBlock[], addressOf: PictureAddress): BlogPost['coverImage'] {
  const hero = all.find(({ type }) => type === 'hero_cover');
  const { background_image: ground, title } = readProps('hero_cover', hero?.props);
  const images = all.map(({ type, props }) =>
    type === 'image' ? readProps(type, props).image : undefined,
  );
  return [
    coverFrom(ground, addressOf, title),
    ...images.map((one) => coverFrom(one, addressOf)),
  ].find((cover) => cover !== undefined);
}

function coverFrom(
  image: MediaRef | undefined,
  addressOf: PictureAddress,
  title = '',
): BlogPost['coverImage'] {
  const url = image && addressOf(image);
  return url ? { url, alt: image.alt || title } : undefined;
}

const sourcesIn = ({ type, props }: FlowBlock): BlogSource[] =>
  type === 'references' ? readProps(type, props).sources : [];

/** What a summary can begin with: the subtitle, or else the first words. */
export function summaryOf({ subtitle, sections }: Pick<Lesson, 'subtitle' | 'sections'>): string {
  if (subtitle) return subtitle;
  const first = sections.flatMap(({ blocks }) => blocks).find(({ type }) => type === 'paragraph');
  return first ? readProps('paragraph', first.props).text : '';
}
