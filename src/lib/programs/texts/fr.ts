import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './fr/editor.ts';
import joining from './fr/joining.ts';
import pages from './fr/pages.ts';

/** Programmes, their sessions, and what it takes to join one. */
export default joinTexts(editor, joining, pages);
