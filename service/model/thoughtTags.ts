const OPEN = '<think>';
const CLOSE = '</think>';

/**
 * Tells the thoughts that some models write between tags from the answer after them. Tags come in
 * pieces like everything else, so what may become one is held back.
 */
export function splitThoughts(tell: (kind: 'reasoning' | 'text', words: string) => void) {
  /** Undefined until the first letters are there. */
  let thinks: boolean | undefined;
  let held = '';
  return {
    take(words: string) {
      held += words;
      if (thinks === undefined) {
        held = held.trimStart();
        if (held.length < OPEN.length && OPEN.startsWith(held)) return;
        thinks = held.startsWith(OPEN);
        if (thinks) held = held.slice(OPEN.length);
      }
      if (thinks) {
        const end = held.indexOf(CLOSE);
        const told = end === -1 ? held.length - beginningOfTag(held) : end;
        tell('reasoning', held.slice(0, told));
        held = held.slice(end === -1 ? told : end + CLOSE.length);
        if (end === -1) return;
        thinks = false;
      }
      tell('text', held);
      held = '';
    },
    end() {
      tell(thinks ? 'reasoning' : 'text', held);
      held = '';
    },
  };
}

/** How many of the last letters may be the beginning of the closing tag. */
function beginningOfTag(text: string): number {
  let length = Math.min(CLOSE.length - 1, text.length);
  while (!CLOSE.startsWith(text.slice(text.length - length))) length -= 1;
  return length;
}
