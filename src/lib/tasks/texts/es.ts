import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './es/editor.ts';
import examples from './es/examples.ts';
import pages from './es/pages.ts';
import seeds from './es/seeds.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, examples, pages, seeds));
