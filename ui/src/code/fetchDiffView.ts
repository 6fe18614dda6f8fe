/** What draws changes of a text: few pages show any. Asked for early, it is there when they are drawn. */
export const fetchDiffView = () => import('./DiffView.svelte');
