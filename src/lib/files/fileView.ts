import type { Component } from 'svelte';

/** Shows a file of a kind that needs more than this area has. */
export type FileView = Component<{ bytes: Uint8Array; class?: string }>;
