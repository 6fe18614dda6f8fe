export { default as Menu } from './Menu.svelte';
export { default as MenuAct } from './MenuAct.svelte';
export { default as MenuItem } from './MenuItem.svelte';
export { default as MenuItems } from './MenuItems.svelte';
export { default as MenuSection } from './MenuSection.svelte';
export type {
  CustomColourChoice,
  MenuEntries,
  MenuItemRecord,
  MenuSectionRecord,
} from './record.ts';
export { default as RowMenu } from './RowMenu.svelte';
export { default as Swatch } from './Swatch.svelte';
