import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './fr/editor.ts';
import examples from './fr/examples.ts';
import pages from './fr/pages.ts';
import seeds from './fr/seeds.ts';

/** Scheduled tasks: their pages, the editor and the examples. */
export default joinTexts(editor, examples, pages, seeds);
