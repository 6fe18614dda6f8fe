export type PlayerAct = 'next' | 'previous' | 'first' | 'last' | 'notes' | 'close';

const ACTS: Readonly<Record<string, PlayerAct>> = {
  ' ': 'next',
  ArrowRight: 'next',
  ArrowDown: 'next',
  PageDown: 'next',
  ArrowLeft: 'previous',
  ArrowUp: 'previous',
  PageUp: 'previous',
  Home: 'first',
  End: 'last',
  s: 'notes',
  S: 'notes',
  Escape: 'close',
};

type Press = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'target'>;

/** What a key does in the player; nothing when it is for what has the focus, or for the browser. */
export function actOfKey({ key, ctrlKey, metaKey, altKey, target }: Press): PlayerAct | undefined {
  const act = ACTS[key];
  if (ctrlKey || metaKey || altKey || act === 'close') return act === 'close' ? act : undefined;
  const focused = target instanceof Element ? target : null;
  if (focused?.closest('input, select, textarea, video, audio')) return undefined;
  if (focused?.closest('[data-scrolls]') && /Up|Down|Home|End/.test(key)) return undefined;
  if (key === ' ' && focused?.closest('button, a, [role="button"]')) return undefined;
  return act;
}
