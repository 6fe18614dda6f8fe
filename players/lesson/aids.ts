import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import type { Component } from 'svelte';

/** What stands around the text of a lesson, each at its place in the player. Without one the lesson goes on. */
interface Aids {
  NarrationBar?: Component<{
    narration: MediaRef | undefined;
    chromeHidden: boolean;
    bottomOffsetRem: number;
  }>;
}

export const AIDS: Readonly<Aids> = {};
