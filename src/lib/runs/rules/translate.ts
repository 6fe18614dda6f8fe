import type { ParamsOf, TextKey } from '#lib/core/texts/dictionary.ts';

/** The translator that builders of rows and sentences are handed: `t` on a page. */
export type Translate = <Key extends TextKey>(key: Key, ...params: ParamsOf<Key>) => string;
