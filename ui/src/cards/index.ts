export { CARD_FIRST, CARD_FRAME, CARD_GUTTER } from './frame.ts';
