interface KeyPress {
  key: string;
  ctrlKey: boolean;
  metaKey: boolean;
  getModifierState?(modifier: string): boolean;
}

/** AltGr reports itself as Control on some systems, and types a character there. */
export function isShortcutKey(event: KeyPress): boolean {
  return (event.ctrlKey || event.metaKey) && !event.getModifierState?.('AltGraph');
}

/** The character that a key types; null for a shortcut and for keys such as Enter. */
export function typedCharacter(event: KeyPress): string | null {
  return [...event.key].length === 1 && !isShortcutKey(event) ? event.key : null;
}
