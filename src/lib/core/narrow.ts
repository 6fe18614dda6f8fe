import { MediaQuery } from 'svelte/reactivity';

/** Below the breakpoint "wide", the sidebar is no longer beside the page. */
export const narrow = new MediaQuery('width < 60.0625rem');
