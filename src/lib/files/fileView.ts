import type { Component } from 'svelte';

/** Shows a file of a kind that needs more than this area has. */
export type FileView = Component<{ bytes: Uint8Array; class?: string }>;

/** Plays a file that it reads itself, piece by piece. `label` is the file's name or path. */
export type FilePlayer = Component<{ src: string; label: string; class?: string }>;
