import { getContext, setContext } from 'svelte';

/** Where a section navigation stands: beside the page, or in a sheet on a phone. */
export type NavPlace = 'column' | 'sheet';

const KEY = Symbol('nav-place');

/** Tells the rows beneath; read anew each time, so the place may change. */
export function setNavPlace(place: () => NavPlace): void {
  setContext(KEY, place);
}

/** The place of the section navigation above, if there is one. */
export function navPlace(): () => NavPlace | undefined {
  return getContext<(() => NavPlace) | undefined>(KEY) ?? (() => undefined);
}

/** The look of a row; it stands out by `aria-current`, its own or that of its link. */
export function rowFace(place: NavPlace | undefined): string {
  return place === 'sheet'
    ? `${ROW} min-h-12 px-3 ${SHEET}`
    : `${ROW} min-h-11 px-2 pointer-fine:min-h-9 ${COLUMN}`;
}

const ROW =
  'flex min-w-0 items-center gap-2.5 rounded-bouton text-ui text-texte-2 transition-colors duration-fast hover:text-texte has-[[aria-current]]:font-semibold has-[[aria-current]]:text-texte forced-colors:has-[[aria-current]]:outline';
const COLUMN = 'hover:bg-menu-survol has-[[aria-current]]:bg-voile-menu';
const SHEET = 'hover:bg-survol has-[[aria-current]]:bg-voile';
