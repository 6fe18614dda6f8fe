import { translationOf } from '@dovrane/ui/languages/translation.ts';
import documents from './de/documents.ts';
import markdown from './de/markdown.ts';
import viewer from './de/viewer.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(joinTexts(documents, markdown, viewer));
