import type { Component } from 'svelte';

export interface GalleryFile {
  default: Component;
  /** What else the component is found by. */
  words?: string;
}

/** While developing each file is loaded by itself, so that one that fails harms no other. */
export const files = import.meta.glob<GalleryFile>('../**/*.gallery.svelte');
