export type { Account, AccountTexts } from './account.ts';
export { default as AccountMenu } from './AccountMenu.svelte';
export type { Language } from './languages.ts';
export { default as LanguageMenu } from './LanguageMenu.svelte';
export { default as MailAddress } from './MailAddress.svelte';
export { default as ProductMark } from './ProductMark.svelte';
export {
  productById,
  productsFor,
  reachOf,
  type Brand,
  type Grant,
  type Product,
  type Reach,
} from './products.ts';
export { default as ProductSwitcher } from './ProductSwitcher.svelte';
export { signoutHref } from './signoutHref.ts';
export { default as SignOutConfirm } from './SignOutConfirm.svelte';
export type { Workspaces } from './workspaces.ts';
export { default as WorkspaceSwitcher } from './WorkspaceSwitcher.svelte';
