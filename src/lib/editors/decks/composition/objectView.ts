import type { CompositionObject } from '@dovrane/engines/deck/composition/objects.ts';
import type { ResolveMedia } from './mediaSource.svelte.ts';
import type { GameRuntime, PresentationState, SlideCallbacks } from './presentationState.svelte.ts';

/** What every object of a slide is drawn with. */
export interface Surroundings {
  /** Of the whole slide. */
  allObjects: readonly CompositionObject[];
  presState: PresentationState;
  callbacks: SlideCallbacks;
  /** A picture of the slide: nothing moves, and nothing can be pressed. */
  staticOnly: boolean;
  gameRuntime?: GameRuntime | undefined;
  resolveMedia?: ResolveMedia | undefined;
}

/** What the view of one kind of object is given. */
export interface ObjectView<Type extends CompositionObject['type']> extends Surroundings {
  object: Extract<CompositionObject, { type: Type }>;
}
