import { getContext, setContext } from 'svelte';

const KEY = 'dovrane.lesson.headingLevel';

/** The level of the titles of blocks: a lesson has the first, its sections the second. */
export const provideHeadingLevel = (level: () => number): void => {
  setContext(KEY, level);
};

export const getHeadingLevel = (): number => getContext<(() => number) | undefined>(KEY)?.() ?? 3;
