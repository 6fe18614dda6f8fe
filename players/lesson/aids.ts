import type { Glossary, Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import type { MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import type { Component } from 'svelte';

/** What stands around the text of a lesson, each at its place in the player. Without one the lesson goes on. */
interface Aids {
  GlossaryPopover?: Component<{ glossary: Glossary }>;
  Certificate?: Component<{
    lesson: Lesson;
    learnerName: string;
    /** From 0 to 1. */
    scaled: number;
    onClose: () => void;
  }>;
  /** Leads on, where the sections stand one below the other. */
  ScrollCue?: Component<{ lesson: Lesson; currentSection: number }>;
  NarrationBar?: Component<{
    narration: MediaRef | undefined;
    chromeHidden: boolean;
    bottomOffsetRem: number;
  }>;
}

export const AIDS: Readonly<Aids> = {};
