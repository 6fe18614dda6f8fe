import { posix } from 'node:path';
import type { Rolldown } from 'vite';

type Modules = Pick<Rolldown.PluginContext, 'getModuleInfo' | 'getModuleIds'>;

/** Who needs which modules before anything can be drawn, by their ids. */
export interface DrawnBy {
  everyPage: ReadonlySet<string>;
  frame: ReadonlySet<string>;
  /** By the address of each page, as its folder is called. */
  pages: ReadonlyMap<string, ReadonlySet<string>>;
  /** What opens on a page that already stands, by the folder that hands it in. */
  later: ReadonlyMap<string, ReadonlySet<string>>;
  importsOf: (id: string) => readonly string[];
}

/** The gallery draws every component that there is, which says nothing about who needs one. */
const ROUTE_FILE = /\/pages(\/.*)?\/\+(page|layout|error)\.(?:svelte|ts)$/;
/** It comes with every page. */
const FRAMEWORK = /\/svelte\/src\//;
/** A language, which is fetched. */
const TEXTS = /\/(?:texts|players\/words|themes\/names)\/[a-z]{2}(\/\w+)?\.ts$/;

/** A page needs what its route files import, and the components that its load fetches meanwhile. */
export function drawnBy(modules: Modules): DrawnBy {
  const importsOf = importsIn(modules);
  const reachedFrom = (roots: Iterable<string>) => {
    const reached = new Set(roots);
    // A set hands out what is added while it is read.
    for (const id of reached) for (const imported of importsOf(id)) reached.add(imported);
    return reached;
  };
  const fetchedBy = (ids: Iterable<string>) =>
    [...ids].flatMap((id) => modules.getModuleInfo(id)?.dynamicallyImportedIds ?? []);

  const ids = [...modules.getModuleIds()];
  const gallery = ids.filter((id) => /\/pages\/gallery\/(.+\/)?\+\w+\.(?:svelte|ts)$/.test(id));
  const routeFiles = ids.flatMap((id) => {
    const [, address = '', kind] = ROUTE_FILE.exec(id) ?? [];
    return kind && !gallery.includes(id) ? [{ id, address, kind }] : [];
  });
  const shell = routeFiles.filter(({ address, kind }) => !address && kind !== 'page');
  const load = shell.map(({ id }) => id).filter((id) => id.endsWith('.ts'));
  const frame = [
    ...fetchedBy(load.flatMap((id) => [id, ...importsOf(id)])).filter((id) =>
      id.endsWith('.svelte'),
    ),
    // What areas hand in as `readsAhead`: it is to run before the code of their pages is there.
    ...ids.filter((id) => id.endsWith('/readAhead.ts')),
  ];
  // What languages are put together with comes before them.
  const forTexts = ids
    .filter((id) => TEXTS.test(id))
    .flatMap(importsOf)
    .filter((id) => !TEXTS.test(id));
  const hooks = ids.filter((id) => id.endsWith('/src/hooks.client.ts'));
  const everyPage = reachedFrom([...shell.map(({ id }) => id), ...forTexts, ...hooks]);

  const pages = new Map<string, ReadonlySet<string>>();
  for (const { address, kind } of routeFiles) {
    if (kind !== 'page' || pages.has(address)) continue;
    const own = routeFiles
      .filter(
        (file) =>
          file.address === address ||
          (file.address && file.kind !== 'page' && address.startsWith(`${file.address}/`)),
      )
      .filter((file) => !shell.includes(file));
    pages.set(address, reachedFrom(own.map(({ id }) => id)));
  }
  const opened = fetchedBy(ids.filter((id) => !gallery.includes(id))).filter(
    (id) => !TEXTS.test(id) && !id.includes('/.svelte-kit/') && !frame.includes(id),
  );
  const later = Map.groupBy(
    new Set(opened),
    (id) => /.*(\/(?:src\/lib|ui\/src|players)\/\w+)/.exec(id)?.[1] ?? 'others',
  );
  return {
    importsOf,
    everyPage,
    frame: reachedFrom(frame),
    pages,
    later: new Map([...later].map(([folder, entries]) => [folder, reachedFrom(entries)])),
  };
}

/** A module that only hands on what others export, each by name. */
interface Door {
  /** The modules behind a name. */
  named: Map<string, string[]>;
  /** Doors that are handed on as a whole, such as `icons`. */
  spaces: Map<string, Door>;
}

const IMPORTED_WHOLE = /import\s*\* as ([\w$]+) from\s*['"](?!svelte\/)(.+?)['"]/g;
const HANDED_ON = /export\s*(\*|\* as \w+|{[^}]*})\s*from\s*['"](.+?)['"];?/g;

/** What a module imports. Through a door, that is what it names there, not everything behind. */
function importsIn({ getModuleInfo }: Modules) {
  const doors = new Map<string, Door | null>();

  function doorAt(id: string): Door | null {
    const known = doors.get(id);
    if (known !== undefined) return known;
    const { code, importedIds = [] } = getModuleInfo(id) ?? {};
    const handedOn = [...(code ?? '').matchAll(HANDED_ON)].map(([, list = '', from = '']) => ({
      list,
      file: from.startsWith('.') ? posix.join(posix.dirname(id), from) : `\0${from}`,
    }));
    const rest = (code ?? '').replace(HANDED_ON, '').replace(/\/\*[^]*?\*\/|\/\/.*/g, '');
    const isDoor =
      handedOn.length > 0 &&
      !rest.trim() &&
      handedOn.every(({ file }) => importedIds.includes(file));
    const door: Door | null = isDoor ? { named: new Map(), spaces: new Map() } : null;
    doors.set(id, door);
    if (door) for (const { list, file } of handedOn) handOn(door, list, file);
    return door;
  }

  function handOn({ named, spaces }: Door, list: string, file: string) {
    const next = doorAt(file);
    const [, space] = /^\* as (\w+)/.exec(list) ?? [];
    if (space) {
      if (next) spaces.set(space, next);
      else named.set(space, [file]);
    } else if (list === '*') {
      const own = next ? [] : (getModuleInfo(file)?.exports ?? []);
      for (const name of own) named.set(name, [file]);
      for (const [name, modules] of next?.named ?? []) named.set(name, modules);
      for (const [name, door] of next?.spaces ?? []) spaces.set(name, door);
    } else {
      for (const { inside, outside } of namesIn(list))
        named.set(outside, next ? behind(next, inside) : [file]);
    }
  }

  const known = new Map<string, string[]>();
  return (id: string): string[] => {
    const before = known.get(id);
    if (before) return before;
    const { importedIds = [], code } = getModuleInfo(id) ?? {};
    const doorsHere = importedIds
      .filter((imported) => !FRAMEWORK.test(imported))
      .flatMap((imported) => doorAt(imported) ?? []);
    const found = importedIds.filter((imported) => !doorAt(imported) && !FRAMEWORK.test(imported));
    if (doorsHere.length > 0 && !doorAt(id)) {
      for (const [, whole = '', from = ''] of (code ?? '').matchAll(IMPORTED_WHOLE)) {
        const end = from.replace(/^([./]*|@dovrane\/ui)\//, '');
        const file = importedIds.find((imported) => imported.includes(`/${end}`));
        const door = file && doorAt(file);
        if (door) found.push(...lookedUp(door, whole, code));
      }
      const lists = [...(code ?? '').matchAll(/(?:im|ex)port\s*(?:\w+,\s*)?({[^}]*})\s*from/g)];
      for (const { inside, outside } of lists.flatMap(([, list = '']) => namesIn(list)))
        for (const door of doorsHere) {
          const space = door.spaces.get(inside);
          if (!space) found.push(...behind(door, inside));
          else found.push(...lookedUp(space, outside, code));
        }
    }
    known.set(id, found);
    return found;
  };
}

/** Of what a module has whole it needs what it names, as in `icons.user`; all, where it hands it on or computes a name. */
function lookedUp(door: Door, whole: string, code: string | null | undefined): string[] {
  const body = (code ?? '').replace(/import\s*{[^}]*}/g, '');
  if (new RegExp(`\\b${whole}\\[|[=(,:]\\s*${whole}\\s*[;,)]`).test(body))
    return [...door.named.values()].flat();
  const names = body.matchAll(new RegExp(`\\b${whole}\\.(\\w+)`, 'g'));
  return [...names].flatMap(([, name = '']) => behind(door, name));
}

const behind = ({ named }: Door, name: string) => named.get(name) ?? [];

/** `{ default as Chip, TONE_INK }`: what each is called in the module, and what it is called outside. */
function namesIn(list: string): { inside: string; outside: string }[] {
  return list
    .slice(1, -1)
    .split(',')
    .map((part) => part.trim().split(/\s+as\s+/))
    .flatMap(([inside = '', outside = inside]) => (inside ? [{ inside, outside }] : []));
}
