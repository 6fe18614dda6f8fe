import type { ModelMessage } from '../../model/messages.ts';

const LETTERS_PER_TOKEN = 3.5;

/** How many tokens a text takes, roughly. */
export function tokensIn(value: unknown): number {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  return Math.ceil(Buffer.byteLength(text) / LETTERS_PER_TOKEN);
}

/** How many letters have room in so many tokens. */
export const lettersIn = (tokens: number): number => tokens * LETTERS_PER_TOKEN;

export const LEFT_OUT = '(Left out to make room. Use the tool again if you need it.)';

/**
 * Cuts a conversation to the room that there is: results of tools first, the oldest first, then the
 * oldest turns. `own` are the turns of the present run, which all stay.
 */
export function fitWindow(
  earlier: readonly ModelMessage[],
  own: readonly ModelMessage[],
  room: number,
): ModelMessage[] {
  // One long result must not push out everything else.
  const all = [...earlier, ...own].map((one) => shortened(one, room / 3));
  const sizes = all.map(tokensIn);
  const total = sizes.reduce((sum, size) => sum + size, 0);
  if (total <= room) return all;
  // Cut in large steps, the beginning stays the same for some turns, and servers read it faster.
  const step = room / 4;
  let excess = Math.ceil((total - room) / step) * step;

  const lastAnswer = all.findLastIndex(({ role }) => role === 'assistant');
  for (const [index, message] of all.entries()) {
    if (excess <= 0 || index > lastAnswer) break;
    const size = sizes[index] ?? 0;
    if (message.role !== 'tool' || message.content.length <= LEFT_OUT.length) continue;
    all[index] = { ...message, content: LEFT_OUT };
    sizes[index] = tokensIn(all[index]);
    excess -= size - sizes[index];
  }
  let first = 0;
  // What a tool answered goes with the turn that called it.
  while (first < earlier.length && (excess > 0 || all[first]?.role === 'tool')) {
    excess -= sizes[first] ?? 0;
    first += 1;
  }
  return all.slice(first);
}

function shortened(message: ModelMessage, most: number): ModelMessage {
  if (message.role !== 'tool') return message;
  return { ...message, content: beginningOf(message.content, lettersIn(most)) };
}

/** What a tool answered, up to so many letters. */
export function beginningOf(text: string, most: number): string {
  const letters = Math.floor(most);
  if (text.length <= letters) return text;
  return `${text.slice(0, letters)}\n(${text.length - letters} more letters are left out here. Read the rest in parts.)`;
}
