import { createContext } from 'svelte';
import type { Theme } from '@dovrane/engines/themes/theme.ts';

/** The look of the presentation around. */
export const [slideTheme, setSlideTheme] = createContext<() => Theme>();
