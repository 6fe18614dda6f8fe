import type { Words } from './scenario.ts';

/** Short words in all languages, where a table of them reads better than records. */
export const words = (
  fr: string,
  en: string,
  de: string,
  it: string,
  es: string,
  pt: string,
): Words => ({ fr, en, de, it, es, pt });
