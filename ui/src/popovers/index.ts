export { anchorClasses, supportsAnchors } from './anchorClasses.ts';
export { dismissible } from './dismissible.ts';
export { FLOATING_PANEL } from './frame.ts';
export { isNarrow } from './isNarrow.ts';
export { placePanel, pointAnchor, type Alignment, type Side } from './placePanel.ts';
export { default as Popover } from './Popover.svelte';
