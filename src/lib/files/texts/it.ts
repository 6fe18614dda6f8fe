import { translationOf } from '@dovrane/ui/languages/translation.ts';
import documents from './it/documents.ts';
import markdown from './it/markdown.ts';
import viewer from './it/viewer.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(joinTexts(documents, markdown, viewer));
