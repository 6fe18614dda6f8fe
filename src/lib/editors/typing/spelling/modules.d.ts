declare module 'virtual:dictionaries' {
  import type { Locale } from '@dovrane/ui/languages/locale.ts';
  /** Addresses of a dictionary's files. */
  const dictionaries: Readonly<Record<Locale, { rules: string; words: string }>>;
  export default dictionaries;
}

// Its other build can't be bundled.
declare module 'hunspell-asm/dist/cjs/index.js' {
  export { loadModule } from 'hunspell-asm';
}
