import { preloadFonts } from '@dovrane/ui/styles/preloadFonts.ts';
import { rootLayoutLoad } from '#lib/shell/load/rootLayoutLoad.ts';
import type { LayoutLoad } from './$types.js';

preloadFonts();

export const ssr = false;

export const load: LayoutLoad = rootLayoutLoad;
