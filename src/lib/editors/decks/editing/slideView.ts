import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';

/** By what a drawn slide is measured: canvas pixels, and how many there are to the EMU. */
export type SlideView = [scene: SlideScene, width: number, height: number, scale: number];

/** The same for whoever changes the deck. */
export type EditedSlide = [core: OpenDeck, slide: number, ...view: SlideView];
