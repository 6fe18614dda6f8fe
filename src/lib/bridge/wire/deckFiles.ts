// The files of a deck that people edit.

/** What was changed in it. */
export const DECK_FILE = 'current/presentation.dvo';

/** Slides that were laid out as objects, from which a deck is made. */
export const COMPOSITION_FILE = 'current/presentation.json';

/** What it began with, which stays as it is. */
export const sourceFile = (sha256: string) => `current/source/${sha256}.pptx`;

/** How its first slide looks, for lists. */
export const COVER_FILE = 'current/cover.webp';

/** Asks for a stored deck with its first file in it, for where nobody else has that. */
export const WHOLE_HEADER = 'Dovrane-Whole';
