/** What opens the palette, as the keyboards of this system call it. */
export const PALETTE_KEYS = /Mac OS/.test(navigator.userAgent) ? '⌘K' : 'Ctrl+K';
