import documents from './fr/documents.ts';
import markdown from './fr/markdown.ts';
import viewer from './fr/viewer.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';

export default joinTexts(documents, markdown, viewer);
