import { normalised } from './markupToHtml.ts';

const hexOf = (...parts: readonly string[]) =>
  parts.map((part) => Math.min(255, Number(part)).toString(16).padStart(2, '0')).join('');

const REFERENCES = new Map([
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&quot;', '"'],
  ['&#39;', "'"],
  ['&nbsp;', '\u00A0'],
  ['&amp;', '&'],
]);

/** What was pasted or copied, as the marks of a lesson. An element without a mark keeps its words. */
export function htmlToMarkup(html: string): string {
  const text = html
    .replace(/<a\b[^>]*?\bhref="([^"]*)"[^>]*>([\s\S]*?)<\/a>/gi, '[$2]($1)')
    .replace(/<(strong|b)(?:\s[^>]*)?>([\s\S]*?)<\/\1>/gi, '**$2**')
    .replace(/<(em|i)(?:\s[^>]*)?>([\s\S]*?)<\/\1>/gi, '*$2*')
    .replace(/<code(?:\s[^>]*)?>([\s\S]*?)<\/code>/gi, '`$1`')
    .replace(
      /<span\b[^>]*style="[^"]*font-weight:\s*(?:bold|[6-9]00)[^"]*"[^>]*>([\s\S]*?)<\/span>/gi,
      '**$1**',
    )
    .replace(/<span\b[^>]*style="[^"]*font-style:\s*italic[^"]*"[^>]*>([\s\S]*?)<\/span>/gi, '*$1*')
    .replace(
      /<span\b[^>]*data-hex="(#[\dA-Fa-f]{6})"[^>]*>([\s\S]*?)<\/span>/gi,
      (_, hex: string, words: string) => `{{${hex.toLowerCase()}:${words}}}`,
    )
    .replace(
      /<span\b[^>]*style="[^"]*color:\s*rgb\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*\)[^"]*"[^>]*>([\s\S]*?)<\/span>/gi,
      (_, red: string, green: string, blue: string, words: string) =>
        `{{#${hexOf(red, green, blue)}:${words}}}`,
    )
    .replace(/<span\b[^>]*data-c="([a-z][a-z\d-]*)"[^>]*>([\s\S]*?)<\/span>/gi, '{{$1:$2}}')
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<[^>]*>/g, '')
    .replace(
      /&(?:lt|gt|quot|#39|nbsp|amp);/g,
      (reference) => REFERENCES.get(reference) ?? reference,
    );
  return normalised(text);
}
