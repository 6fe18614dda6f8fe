import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './de/editor.ts';
import examples from './de/examples.ts';
import pages from './de/pages.ts';
import seeds from './de/seeds.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, examples, pages, seeds));
