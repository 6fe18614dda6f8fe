import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './en/editor.ts';
import examples from './en/examples.ts';
import pages from './en/pages.ts';
import seeds from './en/seeds.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, examples, pages, seeds));
