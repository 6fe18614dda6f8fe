import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './fr/bars.ts';
import board from './fr/board.ts';
import editor from './fr/editor.ts';
import images from './fr/images.ts';
import inText from './fr/inText.ts';
import pages from './fr/pages.ts';
import sketch from './fr/sketch.ts';
import words from './fr/words.ts';
import writing from './fr/writing.ts';

export default joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing);
