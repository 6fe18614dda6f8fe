import { loadLibraryFrame } from '#lib/library/loadLibraryFrame.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = loadLibraryFrame;
