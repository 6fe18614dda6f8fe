import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import editor from './en/editor.ts';
import joining from './en/joining.ts';
import pages from './en/pages.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(joinTexts(editor, joining, pages));
