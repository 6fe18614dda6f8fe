import type { Renderer, Tokens } from 'marked';
import { escapeAttr, isLocalPath, safeHref } from '#lib/core/safeHtml.ts';

/** Writes the links of a text, for a renderer of markdown: what leaves the product opens apart. */
export function renderSafeLink(
  this: Pick<Renderer, 'parser'>,
  { href, title, tokens }: Pick<Tokens.Link, 'href' | 'title' | 'tokens'>,
): string {
  const named = title ? ` title="${escapeAttr(title)}"` : '';
  const apart = isLocalPath(href) ? '' : ' target="_blank" rel="noreferrer"';
  return `<a href="${safeHref(href)}"${named}${apart}>${this.parser.parseInline(tokens)}</a>`;
}
