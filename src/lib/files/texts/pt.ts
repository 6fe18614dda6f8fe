import { translationOf } from '@dovrane/ui/languages/translation.ts';
import documents from './pt/documents.ts';
import markdown from './pt/markdown.ts';
import viewer from './pt/viewer.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(joinTexts(documents, markdown, viewer));
