/**
 * What stands in the texts of a lesson beside their words, as HTML for editors: **bold**, *italic*, `code`, {{accent:colours}},
 * [links](address) and new lines. All else stays as it was written, tags too.
 */
export function markupToHtml(text: string): string {
  // Addresses may hold any letter, so no mark is looked for in them.
  const addresses: string[] = [];
  const held = normalised(text).replace(
    LINK,
    (_, words: string, address: string) =>
      `[${words}](${BEGIN}${addresses.push(address) - 1}${END})`,
  );
  return escaped(held)
    .replace(BOLD, '<strong>$1</strong>')
    .replace(ITALIC, '<em>$1</em>')
    .replace(CODE, '<code>$1</code>')
    .replace(COLOURED, (_, colour: string, words: string) => {
      const hex = colour.toLowerCase();
      const look = hex.startsWith('#')
        ? `data-hex="${hex}" style="color: ${hex}"`
        : `data-c="${hex}"`;
      return `<span ${look}>${words}</span>`;
    })
    .replace(HELD_LINK, (whole, words: string, at: string) => {
      const address = addresses[+at] ?? '';
      if (!isLinked(address)) return whole;
      return `<a href="${escaped(address).replaceAll('"', '&quot;')}">${words}</a>`;
    })
    .replace(HELD, (_, at: string) => escaped(addresses[+at] ?? ''))
    .replaceAll('\n', '<br>');
}

/** Whether words can lead there; any other address stays in sight, as it was written. */
export const isLinked = (address: string): boolean => /^(https?:\/\/|mailto:|\/|#)/i.test(address);

/** Without what cannot be seen. */
export const normalised = (text: string) =>
  text.replace(/\r\n?/g, '\n').replace(/[\uFDD0\uFDD1]|(?![\t\n])\p{Cc}/gu, '');

const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

// Around the number of an address that is put in at the end. No text has these two: they are no letters.
const BEGIN = '\uFDD0';
const END = '\uFDD1';
const HELD = /\uFDD0(\d+)\uFDD1/g;
const HELD_LINK = /\[([^\]]+)\]\(\uFDD0(\d+)\uFDD1\)/g;

const LINK = /\[([^\]]+)\]\(([^)\s]+)\)/g;
const BOLD = /\*\*([^*]+)\*\*/g;
const CODE = /`([^`]+)`/g;
const COLOURED = /\{\{\s*(#[\dA-Fa-f]{6}|[a-z][a-z\d-]{0,20})\s*:([^{}]+)\}\}/g;
/** Whole words, so that an asterisk between numbers or within a word is none. */
const ITALIC = /(?<=^|[\s([])\*([^\s*)\]}.,;:!?](?:[^*\n]*[^\s*])?)\*(?=$|[\s.,;:!?)\]])/g;
