export type { Act } from './act.ts';
export { default as ActControl } from './ActControl.svelte';
export { default as ActionBar } from './ActionBar.svelte';
export { default as Actions } from './Actions.svelte';
export { fillActs, strokeActs, type ColourLabels, type NamedColour } from './colourActs.ts';
export {
  alignActs,
  arrangeActs,
  deleteAct,
  effectActs,
  flipActs,
  groupActs,
  opacityActs,
} from './shapeActs.ts';
export { tableActs, type TableHandlers } from './tableActs.ts';
export { textActs, type TextLabels, type TextState } from './textActs.ts';
