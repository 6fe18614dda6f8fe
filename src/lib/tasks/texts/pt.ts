import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './pt/editor.ts';
import examples from './pt/examples.ts';
import pages from './pt/pages.ts';
import seeds from './pt/seeds.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, examples, pages, seeds));
