import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './it/bars.ts';
import board from './it/board.ts';
import editor from './it/editor.ts';
import images from './it/images.ts';
import inText from './it/inText.ts';
import pages from './it/pages.ts';
import sketch from './it/sketch.ts';
import words from './it/words.ts';
import writing from './it/writing.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing),
);
