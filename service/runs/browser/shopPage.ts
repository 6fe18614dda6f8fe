import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import type { BrowserInput } from '#lib/bridge/channels/browser.ts';
import { shopWords } from './shopWords.ts';

/** The page of a small shop, which reacts to what is done in it. */
export const shopPageSchema = v.object({
  locale: v.picklist(SUPPORTED_LOCALES),
  scroll: v.number(),
  delivery: v.picklist(['post', 'pickup']),
  /** What is written to the seller. */
  note: v.string(),
  writing: v.boolean(),
  /** Where the last click was. */
  pointer: v.nullable(v.object({ x: v.number(), y: v.number() })),
  ordered: v.boolean(),
});
export type ShopPage = v.InferOutput<typeof shopPageSchema>;

export const PAGE = { width: 960, height: 600 };
const CONTENT_HEIGHT = 820;
const LONGEST_NOTE = 180;

/** Places on the page, from its top. */
const BOXES = {
  post: { x: 60, y: 390, width: 400, height: 60 },
  pickup: { x: 500, y: 390, width: 400, height: 60 },
  note: { x: 60, y: 520, width: 840, height: 110 },
};

export function openShop(locale: Locale): ShopPage {
  const pointer = null;
  const delivery = 'post';
  return { locale, scroll: 0, delivery, note: '', writing: false, pointer, ordered: false };
}

export function act(page: ShopPage, input: Exclude<BrowserInput, { kind: 'give_back' }>): ShopPage {
  switch (input.kind) {
    case 'click': {
      const { x, y } = input;
      const hit = Object.entries(BOXES).find(([, box]) => holds(box, x, y + page.scroll))?.[0];
      const delivery = hit === 'post' || hit === 'pickup' ? hit : page.delivery;
      return { ...page, delivery, writing: hit === 'note', pointer: { x, y } };
    }
    case 'wheel':
      return scrolled(page, input.dy);
    case 'type':
      return page.writing ? { ...page, note: cut(page.note + input.text) } : page;
    case 'key':
      return press(page, input.key);
  }
}

function press(page: ShopPage, key: Extract<BrowserInput, { kind: 'key' }>['key']): ShopPage {
  const { note, writing } = page;
  switch (key) {
    case 'Backspace':
      return writing ? { ...page, note: Array.from(note).slice(0, -1).join('') } : page;
    case 'Enter':
      return writing ? { ...page, note: cut(`${note}\n`) } : page;
    case 'Tab':
      return { ...page, writing: !writing, pointer: null };
    case 'Escape':
      return { ...page, writing: false, pointer: null };
    case 'ArrowUp':
    case 'ArrowDown':
      return scrolled(page, key === 'ArrowUp' ? -60 : 60);
    case 'ArrowLeft':
    case 'ArrowRight':
      return writing ? page : { ...page, delivery: key === 'ArrowLeft' ? 'post' : 'pickup' };
  }
}

function scrolled(page: ShopPage, by: number): ShopPage {
  const scroll = Math.max(0, Math.min(CONTENT_HEIGHT - PAGE.height, page.scroll + by));
  return { ...page, scroll, pointer: null };
}

const cut = (note: string) => note.slice(0, LONGEST_NOTE);

const holds = (box: (typeof BOXES)['note'], x: number, y: number) =>
  x >= box.x && x <= box.x + box.width && y >= box.y && y <= box.y + box.height;

/** What the browser shows of the page, as a picture. */
export function drawShop(page: ShopPage): string {
  const words = shopWords[page.locale];
  const { post, pickup, note } = BOXES;
  const text = (x: number, y: number, words: string, look = '') =>
    `<text x="${x}" y="${y}" ${look}>${escaped(words)}</text>`;
  const box = ({ x, y, width, height }: typeof note, chosen: boolean) =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="8" fill="#fff"
      stroke="${chosen ? '#1f5f7a' : '#c9d3d8'}" stroke-width="${chosen ? 3 : 1}" />`;
  const choice = (place: typeof note, words: string, chosen: boolean) =>
    `${box(place, chosen)}<circle cx="${place.x + 30}" cy="${place.y + 30}" r="9" fill="#fff"
      stroke="#1f5f7a" stroke-width="${chosen ? 6 : 2}" />${text(place.x + 54, place.y + 37, words)}`;
  const lines = linesOf(page.writing ? `${page.note}|` : page.note);
  const basket = page.ordered
    ? text(60, 170, words.ordered, 'font-size="30" font-weight="700" fill="#1d6b43"')
    : text(60, 170, words.basket, 'font-size="30" font-weight="700"');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${PAGE.width}" height="${PAGE.height}"
  viewBox="0 ${page.scroll} ${PAGE.width} ${PAGE.height}" font-family="system-ui, sans-serif"
  font-size="20" fill="#20343d">
  <rect width="${PAGE.width}" height="${CONTENT_HEIGHT}" fill="#f5f8f9" />
  <rect width="${PAGE.width}" height="84" fill="#1f5f7a" />
  ${text(60, 52, 'Rope & Sail', 'font-size="28" font-weight="700" fill="#fff"')}
  ${basket}
  ${text(60, 226, `2 × ${words.table}`)}${text(900, 226, 'CHF 24.00', 'text-anchor="end"')}
  ${text(60, 266, words.delivery)}${text(900, 266, 'CHF 6.50', 'text-anchor="end"')}
  <path d="M60 290H900" stroke="#c9d3d8" />
  ${text(60, 328, words.total, 'font-weight="700"')}
  ${text(900, 328, 'CHF 30.50', 'text-anchor="end" font-weight="700"')}
  ${choice(post, words.post, page.delivery === 'post')}
  ${choice(pickup, words.pickup, page.delivery === 'pickup')}
  ${text(60, 504, words.note, 'font-weight="700"')}
  ${box(note, page.writing)}
  ${lines.map((line, at) => text(note.x + 16, note.y + 32 + at * 27, line)).join('')}
  ${text(60, 700, words.terms, 'fill="#5d7079" font-size="17"')}
  ${text(60, 728, words.returns, 'fill="#5d7079" font-size="17"')}
  ${page.pointer ? pointer(page.pointer.x, page.pointer.y + page.scroll) : ''}
</svg>
`;
}

function pointer(x: number, y: number): string {
  return `<circle cx="${x}" cy="${y}" r="16" fill="none" stroke="#d9822b" stroke-width="4" />`;
}

/** The last three lines, as wide as the box of the note. */
function linesOf(note: string): string[] {
  return note
    .split('\n')
    .flatMap((line) => line.match(/.{1,74}(?:\s|$)|.{1,74}/g) ?? [''])
    .slice(-3);
}

function escaped(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
