import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './pt/bars.ts';
import board from './pt/board.ts';
import editor from './pt/editor.ts';
import images from './pt/images.ts';
import inText from './pt/inText.ts';
import pages from './pt/pages.ts';
import sketch from './pt/sketch.ts';
import words from './pt/words.ts';
import writing from './pt/writing.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing),
);
