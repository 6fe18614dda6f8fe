import { moveTextBlock, textBlocks } from '@dovrane/engines/graphics/typing/textBlocks.ts';
import { isShortcutKey } from '#lib/core/keyboard.ts';
import type { TextTools } from './textTools.svelte.ts';

type Keys = Readonly<Record<string, (tools: TextTools) => void>>;

/** By the letter that the key types, or else by the place of the key. */
const PLAIN: Keys = {
  b: (tools) => tools.toggle('bold'),
  i: (tools) => tools.toggle('italic'),
  u: (tools) => tools.toggle('underline'),
  e: (tools) => tools.toggleCode(),
  k: (tools) => tools.openLink(),
  f: (tools) => tools.openFind(),
  '=': (tools) => tools.toggleScript('sub'),
  '+': (tools) => tools.toggleScript('sub'),
};
const WITH_SHIFT: Keys = {
  x: (tools) => tools.toggle('strike'),
  '=': (tools) => tools.toggleScript('super'),
  '+': (tools) => tools.toggleScript('super'),
  '*': (tools) => tools.toggleScript('super'),
  Digit7: (tools) => tools.toggleList('number'),
  Digit8: (tools) => tools.toggleList('bullet'),
};

/** A key that does something with the words of a text; whether it was one. */
export function pressToolKey(tools: TextTools, event: KeyboardEvent): boolean {
  const { key, code, shiftKey, altKey, isComposing } = event;
  if (isComposing) return false;
  const isShortcut = isShortcutKey(event) && !altKey;
  const step = { ArrowUp: -1, ArrowDown: 2 }[key];
  if (altKey && !shiftKey && step !== undefined && !isShortcutKey(event)) moveLine(tools, step);
  else {
    const keys = shiftKey ? WITH_SHIFT : PLAIN;
    // The numbers beside the letters make the page larger.
    const isNumpad = code.startsWith('Numpad');
    const act = isShortcut && !isNumpad ? (keys[code] ?? keys[key.toLowerCase()]) : undefined;
    if (!act) return false;
    tools.work.input.catchUp();
    act(tools);
  }
  event.preventDefault();
  return true;
}

/** `step` leads to the place before which the line will stand. */
function moveLine(tools: TextTools, step: number): void {
  tools.act((engine) => {
    const [, caret = 0] = engine.editorSelectionRange();
    const at = textBlocks(engine).findIndex(({ end }) => caret <= end);
    moveTextBlock(engine, at, at + step);
  });
}
