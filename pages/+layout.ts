import { rootLayoutLoad } from '#lib/shell/load/rootLayoutLoad.ts';
import type { LayoutLoad } from './$types.js';

export const ssr = false;

export const load: LayoutLoad = rootLayoutLoad;
