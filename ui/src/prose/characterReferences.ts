/** The text that a reader of markup sees: `&eacute;` and `&#233;` are written for é. */
export function withoutReferences(text: string): string {
  return text.includes('&') ? text.replace(REFERENCE, read) : text;
}

const REFERENCE = /&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z][a-z\d]{1,31}));/gi;
const names = new Map([['amp', '&']]);

function read(written: string, decimal?: string, hex?: string, name?: string): string {
  if (name !== undefined) return names.get(name) ?? learn(name, written);
  const code = decimal === undefined ? parseInt(hex ?? '', 16) : parseInt(decimal, 10);
  const isCharacter = code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff);
  return isCharacter ? String.fromCodePoint(code) : '\uFFFD';
}

/** The browser knows all two thousand names. It is asked about one of them, never about markup. */
function learn(name: string, written: string): string {
  const { body } = new DOMParser().parseFromString(written, 'text/html');
  const character = body.textContent;
  names.set(name, character);
  return character;
}
