import { numberAt, textAt, type Payload } from '#lib/bridge/runEvents/payload.ts';
import { shortAddress } from '../../sentences/shortAddress.ts';
import { shortened } from '../../sentences/shortened.ts';
import type { OpStatus } from '../opCard.ts';

/** What was done on a page, in words that a view puts together. */
export interface PageActionSaid {
  /** Names the text `chat.pageAction.<key>`. */
  key: string;
  object: string | null;
  /** The object is a text of the page, and stands in quotes. */
  quoted: boolean;
  meta: { key: string; n: number } | null;
}

/** The text of each action of a browser: `chat.pageAction.<key>`. */
const KEYS = new Map<unknown, string>([
  ['goto', 'goto'],
  ['check_page', 'check'],
  ['click', 'click'],
  ['click_selector', 'click'],
  ['hover', 'hover'],
  ['keyboard_press', 'key'],
  ['keyboard_type', 'type'],
  ['select_option', 'select'],
  ['upload_file', 'upload'],
  ['scroll', 'scroll'],
  ['read_element', 'read'],
  ['screenshot', 'capture'],
  ['wait', 'wait'],
  ['wait_for_selector', 'wait'],
  ['wait_for_text', 'waitForText'],
  ['set_viewport', 'viewport'],
  ['go_back', 'back'],
  ['go_forward', 'forward'],
  ['reload', 'reload'],
  ['close', 'close'],
]);

/** What an agent does on a page of its browser, as a person would say it. */
export function pageActionSaid(args: Payload): PageActionSaid {
  const { action } = args;
  return {
    key: KEYS.get(action) ?? 'other',
    object: null,
    quoted: false,
    meta: null,
    ...detailsOf(action, args),
  };
}

function detailsOf(action: unknown, args: Payload): Partial<PageActionSaid> {
  switch (action) {
    case 'goto':
    case 'check_page':
      return { object: shortAddress(textAt(args, 'url') ?? '') || null };
    case 'keyboard_press':
      return { object: keyName(textAt(args, 'key') ?? '') || null };
    case 'keyboard_type':
      return { meta: characters(textAt(args, 'text')) };
    case 'wait':
      return { meta: secondsOf(numberAt(args, 'duration_ms') ?? 0) };
    case 'wait_for_text':
      return { meta: characters(textAt(args, 'text_pattern')) };
    case 'click_selector':
    case 'wait_for_selector':
    case 'read_element': {
      const object = selectorLabel(textAt(args, 'selector') ?? '');
      return { object, quoted: object !== null };
    }
    case 'set_viewport': {
      const width = numberAt(args, 'width');
      const height = numberAt(args, 'height');
      if (width === undefined || height === undefined) return {};
      return { object: `${width} × ${height}` };
    }
    default:
      return {};
  }
}

/** What was typed may be nobody's business; its length is not. */
function characters(text: string | undefined): PageActionSaid['meta'] {
  return text === undefined ? null : { key: 'chat.pageAction.characters', n: [...text].length };
}

function secondsOf(ms: number): PageActionSaid['meta'] {
  if (ms <= 0) return null;
  return { key: 'chat.pageAction.seconds', n: Math.max(1, Math.round(ms / 1000)) };
}

/** The keys whose names in code are not those on a keyboard. */
const KEY_NAMES = new Map([
  [' ', '␣'],
  ['Space', '␣'],
  ['Escape', 'Esc'],
  ['Control', 'Ctrl'],
  ['ArrowUp', '↑'],
  ['ArrowDown', '↓'],
  ['ArrowLeft', '←'],
  ['ArrowRight', '→'],
]);

/** "Ctrl+A" for "Control+A". */
function keyName(keys: string): string {
  return keys
    .split(/(?<=.)\+/)
    .map((key) => KEY_NAMES.get(key) ?? key)
    .join('+');
}

const LONGEST_LABEL = 60;
const QUOTED = `(?:"([^"]*)"|'([^']*)')`;

/** Where a selector holds a text that a person can see on the page, the best first. */
const LABELS = [
  new RegExp(
    `\\[\\s*(?:aria-label|title|alt|placeholder)\\s*[*^$|~]?=\\s*${QUOTED}\\s*[is]?\\s*\\]`,
    'gi',
  ),
  new RegExp(`:(?:has-text|text-is|text)\\(\\s*${QUOTED}`, 'gi'),
  new RegExp(`^\\s*text\\s*=\\s*${QUOTED}\\s*$`, 'gi'),
  /^\s*text\s*=\s*(.+)$/gi,
];

/** What a person would call the element of a selector; null when it only speaks of code. */
export function selectorLabel(selector: string): string | null {
  for (const test of LABELS) {
    for (const [, first = '', second = ''] of selector.matchAll(test)) {
      const text = (first || second).trim();
      if (text !== '') return shortened(text, LONGEST_LABEL);
    }
  }
  return null;
}

interface PageCall {
  said: PageActionSaid;
  status: OpStatus;
}

export interface PageCallGroup<Call> {
  said: PageActionSaid;
  calls: Call[];
}

/** Says key presses that follow each other as one: "Presses Tab, Tab and Enter". */
export function foldKeyPresses<Call extends PageCall>(
  calls: readonly Call[],
  joinList: (texts: string[]) => string,
): PageCallGroup<Call>[] {
  const groups: PageCallGroup<Call>[] = [];
  for (const call of calls) {
    const last = groups.at(-1);
    if (!last || !isPressed(call) || !last.calls.every(isPressed)) {
      groups.push({ said: call.said, calls: [call] });
      continue;
    }
    last.calls.push(call);
    const keys = last.calls.flatMap(({ said }) => said.object ?? []);
    const meta = { key: 'chat.toolFold.page.unit', n: last.calls.length };
    last.said = { key: 'keys', object: joinList(keys), quoted: false, meta };
  }
  return groups;
}

function isPressed({ said, status }: PageCall): boolean {
  return said.key === 'key' && said.object !== null && status !== 'error';
}
