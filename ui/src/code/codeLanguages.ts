import { cssLanguage } from '@codemirror/lang-css';
import { htmlLanguage } from '@codemirror/lang-html';
import { javascriptLanguage, typescriptLanguage } from '@codemirror/lang-javascript';
import type { Extension } from '@codemirror/state';

/** Fetched with the first text in one of these; without what completes words, which is as large again. */
const languages = new Map<string, Extension>([
  ['html', htmlLanguage],
  ['css', cssLanguage],
  ['javascript', javascriptLanguage],
  ['json', javascriptLanguage],
  ['typescript', typescriptLanguage],
]);

export const languageOf = (id: string): Extension => languages.get(id) ?? [];
