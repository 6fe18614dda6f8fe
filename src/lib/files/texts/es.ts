import { translationOf } from '@dovrane/ui/languages/translation.ts';
import documents from './es/documents.ts';
import markdown from './es/markdown.ts';
import viewer from './es/viewer.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(joinTexts(documents, markdown, viewer));
