import { getContext, setContext } from 'svelte';

const FORMAT = 'dovrane-title-format';
const SUFFIX = 'dovrane-title-suffix';

type TitleFormat = (title: string) => string;

/** Turns a page's title into the document's: "Threads · Dovrane" unless something else is set above. */
export function getTitleFormat(): TitleFormat {
  const format = getContext<TitleFormat | undefined>(FORMAT);
  if (format) return format;
  const suffix = getContext<(() => string) | undefined>(SUFFIX) ?? (() => 'Dovrane');
  return (title) => `${title} · ${suffix()}`;
}

/** Sets the format for every component beneath the caller. */
export function setTitleFormat(format: TitleFormat): void {
  setContext(FORMAT, format);
}

/** Sets what follows the title; read anew for each title, so it may change. */
export function setTitleSuffix(suffix: () => string): void {
  setContext(SUFFIX, suffix);
}
