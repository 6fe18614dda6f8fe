const KINDS = [
  'dovrane key',
  'url credentials',
  'jwt',
  'key',
  'bearer',
  'email',
  'assignment',
  'digest',
  'base64',
] as const;

const MARKER = new RegExp(`\\[(${KINDS.join('|')}) redacted\\]`, 'g');

/** A piece of a tool's output: text, or the kind of secret that stood there. */
export type OutputPiece = { text: string } | { redacted: string };

/** Cuts a tool's output at the marks that the service left in place of secrets. */
export function splitRedactions(output: string): OutputPiece[] {
  // The kinds stand between the texts.
  return output
    .split(MARKER)
    .map((piece, index) => (index % 2 === 0 ? { text: piece } : { redacted: piece }))
    .filter((piece) => !('text' in piece) || piece.text !== '');
}
