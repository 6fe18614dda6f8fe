import type { CodeEditor } from '@dovrane/ui';
import type { ComponentProps } from 'svelte';

let text = "const hello = 'mount-check';\n";

/** Held in memory; nobody else changes it. */
export const mountCheckText: ComponentProps<typeof CodeEditor>['text'] = {
  read: () => text,
  insert: (at, added) => void (text = text.slice(0, at) + added + text.slice(at)),
  delete: (at, count) => void (text = text.slice(0, at) + text.slice(at + count)),
  observe: () => () => {},
};
