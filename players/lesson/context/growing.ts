import { getContext, setContext } from 'svelte';

const KEY = 'dovrane.lesson.growing';

/** For whoever shows a lesson that is still being written. */
export const provideGrowing = (isGrowing: () => boolean): void => {
  setContext(KEY, isGrowing);
};

export const getGrowing = (): (() => boolean) =>
  getContext<(() => boolean) | undefined>(KEY) ?? (() => false);
