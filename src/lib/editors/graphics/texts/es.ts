import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './es/bars.ts';
import board from './es/board.ts';
import editor from './es/editor.ts';
import images from './es/images.ts';
import inText from './es/inText.ts';
import pages from './es/pages.ts';
import sketch from './es/sketch.ts';
import words from './es/words.ts';
import writing from './es/writing.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing),
);
