import type { Tokens } from 'marked';
import { escapeAttr, isLocalPath, safeHref } from '#lib/core/safeHtml.ts';

/** Writes the link around words of a text, for a renderer of markdown: what leaves the product opens apart. */
export function renderSafeLink(
  { href, title }: Pick<Tokens.Link, 'href' | 'title'>,
  words: string,
): string {
  const named = title ? ` title="${escapeAttr(title)}"` : '';
  const apart = isLocalPath(href) ? '' : ' target="_blank" rel="noreferrer"';
  return `<a href="${safeHref(href)}"${named}${apart}>${words}</a>`;
}
