import type { Rolldown } from 'vite';

/**
 * A first visit downloads few, larger files, which arrive sooner and compress better than a hundred
 * small ones. Each group takes what it names and all that this imports, the first group first.
 */
const GROUPS: Omit<Rolldown.CodeSplittingGroup, 'priority'>[] = [
  // The page starts with these, before anything of the framework may run.
  { name: 'start', test: /kit\/src\/runtime\/client\/payload\.js|vite\/preload-helper/ },
  // Stays in the browser's cache when a release changes only our own code.
  { name: 'framework', test: /kit\/src\/runtime\/client\/client\.js/ },
  { name: 'everyPage', test: /pages\/\+(layout|error)\.|src\/hooks\.client\./ },
  // Small things used everywhere, for which the sign-in page would otherwise fetch the frame.
  // Not what brings the text fields along: no first page has one.
  { name: 'shared', test: /^(?!.*\/NameField\.)/, minShareCount: 10, maxModuleSize: 2000 },
  // The channels that areas share, in one file. Before the frame, which would otherwise hold back the
  // first requests for data.
  { name: 'routeTable', test: /bridge\/channels\// },
  { name: 'frame', test: /shell\/FramedPage\.svelte/ },
  // What the start page and a conversation both need, so that neither brings the other along.
  {
    name: 'composer',
    test: /threads\/(composer\/(Composer|composerDraft)|startFromComposer|workspace\/pageDrafts)/,
  },
  // Texts with markup, wherever they are read.
  { name: 'prose', test: /ui\/src\/prose\/Prose\.svelte/ },
  { name: 'conversation', test: /threads\/ChatWorkspace\.svelte/ },
];

export const chunks = GROUPS.map((group, index) => ({ ...group, priority: GROUPS.length - index }));
