import DOMPurify from 'dompurify';
import { escapeAttr } from '#lib/core/safeHtml.ts';
import {
  IMAGE_MISSING_CLASS,
  imageAttributes,
  resolveImageSource,
  type ImageBase,
} from './imageSource.ts';

/** What a text may bring along as markup: words, and nothing that loads, covers or sends something. */
const ALLOWED = {
  ALLOWED_TAGS:
    'a abbr b blockquote br caption center cite code dd del details dfn div dl dt em h1 h2 h3 h4 h5 h6 hr i img ins kbd li mark ol p pre q s samp small span strong sub summary sup table tbody td tfoot th thead tr u ul var'.split(
      ' ',
    ),
  ALLOWED_ATTR: 'align alt colspan href open rel rowspan src start target title'.split(' '),
};

/** Draws the pictures of a text as `resolveImageSource` allows, for a renderer of markdown. */
export function imageRenderer(base: () => ImageBase) {
  return {
    image: ({ href, text, title }: { href: string; text: string; title?: string | null }): string =>
      imageHtml(href, text, title, base()),
    /** Markup that stands in the text. */
    html({ text }: { text: string }): string {
      // Nothing in such a document is fetched.
      const { body } = new DOMParser().parseFromString(
        DOMPurify.sanitize(text, ALLOWED),
        'text/html',
      );
      for (const image of body.querySelectorAll('img')) {
        const [src, alt, title] = ['src', 'alt', 'title'].map((name) => image.getAttribute(name));
        image.outerHTML = imageHtml(src ?? '', alt ?? '', title, base());
      }
      return body.innerHTML;
    },
  };
}

function imageHtml(
  source: string,
  alt: string,
  title: string | null | undefined,
  base: ImageBase,
): string {
  const attributes = imageAttributes(resolveImageSource(source, base));
  if (!attributes) return alt && `<span class="${IMAGE_MISSING_CLASS}">${escapeAttr(alt)}</span>`;
  const { src = '', ...others } = attributes;
  const named = Object.entries({ src, alt, ...(title && { title }), ...others });
  return `<img ${named.map(([name, value]) => `${name}="${escapeAttr(value)}"`).join(' ')}>`;
}
