export { default as BackLink } from './BackLink.svelte';
export { default as NavAnchor } from './NavAnchor.svelte';
export { default as NavFold } from './NavFold.svelte';
export { default as NavGroup } from './NavGroup.svelte';
export { default as NavLink } from './NavLink.svelte';
export { default as SectionNav } from './SectionNav.svelte';
