import { getContext, setContext } from 'svelte';

export interface ProseLabels {
  /** Copies a piece of code, and says that it has. */
  copy: string;
  copied: string;
  copyCsv: string;
  /** Names code whose language is not given. */
  code: string;
  /** Names the region in which a table scrolls. */
  table: string;
}

export interface ProseOptions {
  readonly labels: ProseLabels;
  /** Given inline code, answers what opens the thing that it names, if it names one. */
  readonly codeRef?: ((code: string) => (() => void) | null | undefined) | undefined;
  /** Given the path of an image, answers its address in the product. Without it no image is loaded. */
  readonly resolveImage?: ((path: string) => string | null | undefined) | undefined;
  readonly headingLevel: number;
  /** The language of the parts in Chinese, Japanese or Korean. */
  readonly cjkLang: string | undefined;
}

const KEY = Symbol('dv-prose-options');

export const setProseOptions = (options: ProseOptions) => setContext(KEY, options);
export const proseOptions = () => getContext<ProseOptions>(KEY);
