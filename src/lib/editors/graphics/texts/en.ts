import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import bars from './en/bars.ts';
import board from './en/board.ts';
import editor from './en/editor.ts';
import images from './en/images.ts';
import inText from './en/inText.ts';
import pages from './en/pages.ts';
import sketch from './en/sketch.ts';
import words from './en/words.ts';
import writing from './en/writing.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(bars, board, editor, images, inText, pages, sketch, words, writing),
);
