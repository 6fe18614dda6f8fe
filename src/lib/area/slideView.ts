import type { Component } from 'svelte';
import { areasWithKinds } from './kinds.ts';

export interface SlideViewProps {
  /** A presentation whose first slide is shown. It may be a stranger's, and is checked. */
  composition: unknown;
  /** Gives the address of a file of its artefact. */
  urlOf: (path: string) => string;
  /** In its own letters, for whoever reads it. */
  loadFonts?: boolean;
}

/** Draws a slide that was laid out as objects, as large as its place. */
export type SlideView = Component<SlideViewProps>;

let fetched: Promise<SlideView> | undefined;

/** Rejects when it cannot be had; the next one who asks tries again. */
export function fetchSlideView(): Promise<SlideView> {
  fetched ??= fetchFromArea().catch((error: unknown) => {
    fetched = undefined;
    throw error;
  });
  return fetched;
}

async function fetchFromArea(): Promise<SlideView> {
  const found = await areasWithKinds()
    .find(({ slideView }) => slideView)
    ?.slideView?.();
  if (!found) throw new Error('No area draws slides.');
  return found.default;
}
