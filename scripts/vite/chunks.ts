import type { Plugin, Rolldown } from 'vite';
import { standsAlone } from '../../src/lib/core/routes/signIn.ts';
import { drawnBy, type DrawnBy } from './drawnBy.ts';
import { fewFiles, type FileOfModules } from './fewFiles.ts';

type Place = 'everyPage' | 'frame' | number;

/**
 * A first visit downloads few, larger files, which arrive sooner and compress better than a hundred small ones: what every
 * page needs, the frame, and whatever else pages need, in as few files as it can stand in without weighing on others.
 */
let places: ReadonlyMap<string, Place> = new Map();
let names: readonly string[] = [];

export const chunksByPage: Plugin = {
  name: 'chunks-by-page',
  apply: 'build',
  buildEnd() {
    if (this.environment.name !== 'client') return;
    const drawn = drawnBy(this);
    const needs = [...drawn.pages, ...drawn.later];
    const found = new Map<string, Place>();
    const others: FileOfModules[] = [];
    for (const id of this.getModuleIds()) {
      const users = new Set(needs.flatMap(([user, needed]) => (needed.has(id) ? user : [])));
      const place = firstPlaceOf(id, users, drawn);
      if (place) found.set(id, place);
      else if ([...users].some((user) => drawn.pages.has(user)))
        others.push({
          users,
          modules: [id],
          size: this.getModuleInfo(id)?.code?.length ?? 0,
          imports: drawn.importsOf(id),
          apart: apartFor(pagesIn(users, drawn)),
        });
    }
    const files = fewFiles(others, visitsOf);
    names = files.map(({ users }) => nameOf(pagesIn(users, drawn)));
    for (const [place, { modules }] of files.entries())
      for (const id of modules) found.set(id, place);
    places = found;
  },
};

/** Most people begin on the start page or in a conversation, open there what agents make, and look at their day and their inbox. */
const FIRST = ['', '/thread/[threadId]'];
const OFTEN: Readonly<Record<string, number>> = {
  '/thread/[threadId]/artifact/[artifactId]': 20,
  '/today': 15,
  '/activity/[[tier=tier]]': 15,
};
const visitsOf = (user: string) => (FIRST.includes(user) ? 40 : (OFTEN[user] ?? 1));

const pagesIn = (users: ReadonlySet<string>, { pages }: DrawnBy) =>
  [...users].filter((user) => pages.has(user));

/**
 * These pages, and the entrance pages, which have no frame, get nothing that they do not need: each has files of its own.
 * What a module imports is needed by the same pages, or by more of them, which gives a higher number.
 */
function apartFor(pages: readonly string[]): number {
  if (pages.every(standsAlone)) return 2 ** FIRST.length;
  if (pages.some(standsAlone)) return Infinity;
  return FIRST.reduce((sum, page, place) => sum + (pages.includes(page) ? 2 ** place : 0), 0);
}

function firstPlaceOf(id: string, users: ReadonlySet<string>, drawn: DrawnBy): Place | undefined {
  if (drawn.everyPage.has(id)) return 'everyPage';
  // The entrance pages are not to fetch the frame for the little that they share with others.
  const isOften = drawn.frame.has(id) || FIRST.some((page) => users.has(page));
  if (isOften && [...users].some(standsAlone)) return 'everyPage';
  return drawn.frame.has(id) ? 'frame' : undefined;
}

/** After the area that alone needs it. */
function nameOf(pages: readonly string[]): string {
  const [area, ...others] = new Set(pages.map((page) => page.split('/')[1] ?? 'start'));
  return area && others.length === 0 ? `${area}Page` : 'shared';
}

/** The build asks for its groups before it has seen a module. */
const MOST_FILES = 200;

const GROUPS: Omit<Rolldown.CodeSplittingGroup, 'priority'>[] = [
  // The page starts with these, before anything of the framework may run.
  {
    name: 'payload',
    test: /kit\/src\/runtime\/client\/payload\.js|vite\/preload-helper/,
  },
  // Stays in the browser's cache when a release changes only our own code.
  {
    name: 'framework',
    test: /kit\/src\/runtime\/client\/client(-entry)?\.js|\/svelte\/src\/(?!internal\/server)/,
  },
  { name: 'everyPage', test: (id) => places.get(id) === 'everyPage' },
  // With the channels that areas share or the start reads.
  {
    name: 'frame',
    test: (id) =>
      places.get(id) === 'frame' || /bridge\/channels\/|(library|speech)\/channels\.ts/.test(id),
  },
  // The start page leads to a conversation, which then has the texts of its area.
  { name: (id) => /\/(?:core|threads)\/texts\/([a-z]{2})[./]/.exec(id)?.[1] ?? null },
  // What shows artefacts: whoever opens one asks all areas.
  { name: 'opens', test: /\/src\/lib\/.+\/opens\.ts$/ },
  // What the library says of places that few people open, without their pages.
  { name: 'librarySources', test: /\/m365\/(sidebar\/|knownSites)/ },
  // A group takes what its modules import along: what more pages need comes before them.
  ...Array.from({ length: MOST_FILES }, (_, place) => ({
    name: () => names[place] ?? null,
    test: (id: string) => places.get(id) === place,
  })),
];

export const chunks = GROUPS.map((group, index) => ({ ...group, priority: GROUPS.length - index }));
