import type { Component } from 'svelte';
import type { IconDefinition } from '../icons/definition.ts';

/** What components take as `icon`: a record of the icon set, or a component that draws. */
export type IconSource = IconDefinition | Component<Record<string, unknown>>;

export function isDefinition(icon: IconSource): icon is IconDefinition {
  return 'icon' in icon;
}
