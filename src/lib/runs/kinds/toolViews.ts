// Cards that agents at work on files and commands leave behind, in one file that comes with the first of them.
export { default as MatchView } from './match/MatchView.svelte';
export { default as ShellView } from './shell/ShellView.svelte';
export { default as TodoView } from './todo/TodoView.svelte';
