import type { Plugin, Rolldown } from 'vite';
import { standsAlone } from '../../src/lib/core/routes/signIn.ts';
import { drawnBy, type DrawnBy } from './drawnBy.ts';

/**
 * A first visit downloads few, larger files, which arrive sooner and compress better than a hundred small ones. The first
 * group of these takes a module: every page, the frame, what the start page shares with a conversation, what other areas
 * share, then the first page of each area, and its other pages. So no page brings another along.
 */
let groups: ReadonlyMap<string, string> = new Map();

export const chunksByPage: Plugin = {
  name: 'chunks-by-page',
  apply: 'build',
  buildEnd() {
    if (this.environment.name !== 'client') return;
    const drawn = drawnBy(this);
    const found = [...this.getModuleIds()].map((id) => [id, groupOf(id, drawn)] as const);
    groups = new Map(found.flatMap(([id, group]) => (group ? [[id, group]] : [])));
  },
};

/** With all that it imports, in characters; the frame takes what is smaller and drawn by several areas. */
const SMALL = 4000;

function groupOf(id: string, drawn: DrawnBy): string | undefined {
  if (drawn.everyPage.has(id)) return 'everyPage';
  const pages = [...drawn.pages].flatMap(([address, needed]) => (needed.has(id) ? [address] : []));
  const areas = new Set(pages.map(areaOf));
  const isShared = areas.size > 1 && drawn.weightOf(id) < SMALL;
  const inFrame = drawn.frame.has(id);
  const alone = pages.filter(standsAlone).length;
  // The entrance pages have no frame, and are not to fetch it for the little that they share with others.
  if (alone > 0 && (inFrame || areas.has('start') || (isShared && alone < pages.length)))
    return 'everyPage';
  if (inFrame || (isShared && alone === 0)) return 'frame';
  if (pages.length === 0) return undefined;
  if (areas.size === 1) return `${areaOf(pages[0])}${pages.some(isFirst) ? 'Page' : 'Pages'}`;
  if (areas.has('start')) return 'start';
  if (alone === pages.length) return 'entrance';
  // That is much, and not for those who only come by a list.
  return areas.has('thread') ? 'withThread' : 'areas';
}

const areaOf = (address = '') => address.split('/')[1] ?? 'start';
/** An area opens with the page whose address is its name and, maybe, what is looked at. */
const isFirst = (address: string) => !/^\/[^/]+(\/\[.*)?\/[^[]/.test(address);

const GROUPS: Omit<Rolldown.CodeSplittingGroup, 'priority'>[] = [
  // The page starts with these, before anything of the framework may run.
  { name: 'payload', test: /kit\/src\/runtime\/client\/payload\.js|vite\/preload-helper/ },
  // Stays in the browser's cache when a release changes only our own code.
  {
    name: 'framework',
    test: /kit\/src\/runtime\/client\/client(-entry)?\.js|\/svelte\/src\/(?!internal\/server)/,
  },
  { name: 'everyPage', test: (id) => groups.get(id) === 'everyPage' },
  // The channels that areas share. Before the frame, which would otherwise hold back the first requests for data.
  { name: 'routeTable', test: /bridge\/channels\/|library\/channels\.ts/ },
  { name: 'frame', test: (id) => groups.get(id) === 'frame' },
  // The start page leads to a conversation, which then has the texts of its area.
  { name: (id) => /\/(?:core|threads)\/texts\/([a-z]{2})[./]/.exec(id)?.[1] ?? null },
  // A group takes what its modules import along: what more pages draw comes before them.
  ...['start', 'withThread', 'areas', 'entrance'].map((name) => ({
    name,
    test: (id: string) => groups.get(id) === name,
  })),
  { name: (id) => groups.get(id) ?? null, test: /^(?!.*\.svelte-kit)/ },
];

export const chunks = GROUPS.map((group, index) => ({ ...group, priority: GROUPS.length - index }));
