import { isShortcutKey } from '#lib/core/keyboard.ts';

type EnterPress = Pick<
  KeyboardEvent,
  'key' | 'shiftKey' | 'altKey' | 'ctrlKey' | 'metaKey' | 'isComposing' | 'keyCode'
>;

/** The key belongs to an input method, which makes a character of several. */
export function isComposing({ isComposing, keyCode }: EnterPress): boolean {
  // Safari ends the composition first, and tells of the key that ended it by this code alone.
  return isComposing || keyCode === 229;
}

/**
 * Whether a key sends the message. Without a real keyboard, Enter begins a new line: there is no
 * Shift to ask for one, and the button is at hand.
 */
export function sendsMessage(event: EnterPress, onTouchScreen: boolean): boolean {
  if (event.key !== 'Enter' || isComposing(event)) return false;
  return isShortcutKey(event) || !(event.shiftKey || event.altKey || onTouchScreen);
}

/** People type here on the screen itself. */
export const isTouchScreen = () => matchMedia('(pointer: coarse)').matches;
