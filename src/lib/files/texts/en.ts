import { translationOf } from '@dovrane/ui/languages/translation.ts';
import documents from './en/documents.ts';
import markdown from './en/markdown.ts';
import viewer from './en/viewer.ts';
import type french from './fr.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default translationOf<typeof french>()(joinTexts(documents, markdown, viewer));
