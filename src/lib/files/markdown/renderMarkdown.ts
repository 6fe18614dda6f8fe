import { Marked } from 'marked';
import { imageRenderer } from '../imageRenderer.ts';
import type { ImageBase } from '../imageSource.ts';
import { renderSafeLink } from './renderSafeLink.ts';
import { frontMatterOf } from './sourceText.ts';

const marked = new Marked({
  gfm: true,
  breaks: true,
  async: false,
  renderer: {
    checkbox: ({ checked }) => (checked ? '☑ ' : '☐ '),
    link(link) {
      return renderSafeLink(link, this.parser.parseInline(link.tokens));
    },
  },
});

/** A text as markup to be read: nothing in it runs, and only the pictures that `base` allows are named. */
export function renderMarkdown(text: string, base: () => ImageBase): string {
  const words = text.replace(/^\uFEFF/, '');
  const markup = marked.parse(words.slice(frontMatterOf(words).length), { async: false });
  return imageRenderer(base).html({ text: markup });
}
