import { unescape } from '@dovrane/engines/office/xmlEscapes.ts';
import type { NewPiece, NewWords } from '@dovrane/engines/deck/write/newSlide.ts';
import { Lexer, type MarkedToken, type Token } from 'marked';

/** Reads one line of markdown, as far as slides can show it: bold and italic letters, and links. */
export const readWords = (markdown: string): NewWords => piecesOf(Lexer.lexInline(markdown), {});

function piecesOf(tokens: readonly Token[], look: Omit<NewPiece, 'text'>): NewPiece[] {
  // No extension adds kinds of its own.
  return (tokens as readonly MarkedToken[]).flatMap((token) => {
    switch (token.type) {
      case 'strong':
        return piecesOf(token.tokens, { ...look, bold: true });
      case 'em':
        return piecesOf(token.tokens, { ...look, italic: true });
      case 'link':
        return piecesOf(token.tokens, { ...look, href: unescape(token.href) });
      case 'del':
        return piecesOf(token.tokens, look);
      case 'br':
        return { text: '\n' };
      default:
        return { ...look, text: unescape('text' in token ? token.text : token.raw) };
    }
  });
}
