import { foldDiacritics } from '../text/foldDiacritics.ts';

const MODIFIERS = {
  Control: 'ctrl ctl control ctrle controle ⌃',
  Alt: 'alt opt option ⌥',
  Shift: 'shift maj ⇧',
  Meta: 'cmd command commande meta super win ⌘',
};

const KEYS = {
  Escape: 'esc echap escape ⎋',
  Enter: 'enter entree entrer retour ↵ ⏎',
  Space: 'space espace',
  Tab: 'tab tabulation ⇥',
  Delete: 'suppr supprimer del delete',
  Backspace: 'backspace ⌫',
  ArrowUp: 'up haut ↑',
  ArrowDown: 'down bas ↓',
  ArrowLeft: 'left gauche ←',
  ArrowRight: 'right droite →',
};

const modifiers = byWord(MODIFIERS);
const keys = byWord(KEYS);
const ORDER = Object.keys(MODIFIERS);

/**
 * The value of `aria-keyshortcuts` for shortcuts as an author writes them, with symbols or English or French words:
 * "⌘K" is "Meta+K", "Ctrl+Maj+Échap" is "Control+Shift+Escape". A space separates two shortcuts.
 */
export function ariaKeyshortcuts(text: string | undefined): string | undefined {
  const shortcuts = (text ?? '').split(/\s+/).map(normalise).filter(Boolean);
  return shortcuts.length ? shortcuts.join(' ') : undefined;
}

function normalise(shortcut: string): string {
  const held = new Set<string>();
  const pressed: string[] = [];
  for (const part of partsOf(shortcut)) {
    const word = foldDiacritics(part);
    const modifier = modifiers.get(word);
    if (modifier) held.add(modifier);
    else pressed.push(keys.get(word) ?? (part.length === 1 ? part.toUpperCase() : part));
  }
  return [...ORDER.filter((modifier) => held.has(modifier)), ...pressed].join('+');
}

function partsOf(shortcut: string): string[] {
  const symbols = /^[⌃⌘⌥⇧]*(?=.)/u.exec(shortcut)?.[0] ?? '';
  return [...symbols, ...shortcut.slice(symbols.length).split('+').filter(Boolean)];
}

function byWord(names: Record<string, string>): ReadonlyMap<string, string> {
  return new Map(
    Object.entries(names).flatMap(([name, words]) => words.split(' ').map((word) => [word, name])),
  );
}
