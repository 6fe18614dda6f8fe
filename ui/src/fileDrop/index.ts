export { default as FileDrop } from './FileDrop.svelte';
export { fileDropLabels, type FileDropLabels } from './fileDropLabels.ts';
export { accepts, admit, fileSize, mergeFiles, type Refusal } from './files.ts';
