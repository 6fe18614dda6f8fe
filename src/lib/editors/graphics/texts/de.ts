import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './de/bars.ts';
import board from './de/board.ts';
import editor from './de/editor.ts';
import images from './de/images.ts';
import inText from './de/inText.ts';
import pages from './de/pages.ts';
import sketch from './de/sketch.ts';
import words from './de/words.ts';
import writing from './de/writing.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing),
);
