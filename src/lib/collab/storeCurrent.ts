/** The value of a store as `current`: followed where it is read by what is drawn, and set there when it can be. */
export { fromStore as storeCurrent } from 'svelte/store';
