// Code is coloured the same wherever it is shown.
export { highlightCode as colourCode } from './colouring/highlightCode.ts';
