import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './it/editor.ts';
import examples from './it/examples.ts';
import pages from './it/pages.ts';
import seeds from './it/seeds.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, examples, pages, seeds));
