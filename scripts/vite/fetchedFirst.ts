import type { Plugin, Rolldown } from 'vite';

const HELPER = /^\0vite\/preload-helper\.js$/;
const EXPORTED = 'export const __vitePreload';

/**
 * Browsers long kept a module that could not be fetched as failed until the next reload. So what a page fetches on
 * demand is first brought into the browser's cache, where a failure leaves no trace, and then imported from there.
 */
export const fetchedFirst: Plugin = {
  name: 'fetched-first',
  apply: 'build',
  config: () => ({
    build: {
      modulePreload: {
        // A file that imports no other is named too; what its importer came with is there.
        resolveDependencies: (file, others, { hostId }) => [
          ...new Set([file, ...new Set(others).difference(cameWith(hostId))]),
        ],
      },
    },
  }),
  generateBundle: {
    // Before Vite writes down what comes with each import.
    order: 'pre',
    handler(_options, bundle) {
      built = bundle;
    },
  },
  transform: {
    filter: { id: HELPER },
    handler(code) {
      if (!code.includes(EXPORTED)) return this.error('The helper for imports has changed.');
      return { code: code.replace(EXPORTED, 'const importFetched') + importOnceFetched, map: null };
    },
  },
};

let built: Rolldown.OutputBundle = {};

/** A file, and all that it imports. */
function cameWith(name: string): ReadonlySet<string> {
  const files = new Set([name]);
  // A set hands out what is added while it is read.
  for (const one of files) {
    const file = built[one];
    if (file?.type === 'chunk') for (const imported of file.imports) files.add(imported);
  }
  return files;
}

/** Before any page stands there is nothing to come back to: the first one gets its files as fast as can be. */
const importOnceFetched = `
const fetched = new Map();
const isHere = (address) =>
  performance.getEntriesByName(address).some(({ responseStatus }) => responseStatus === 200);
const fetchFile = async (address) => {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(address + ' was answered with ' + answer.status);
  await answer.arrayBuffer();
};
const fetchOnce = (address) => {
  if (!fetched.has(address)) {
    fetched.set(address, isHere(address) ? undefined : fetchFile(address));
    fetched.get(address)?.catch(() => fetched.delete(address));
  }
  return fetched.get(address);
};
export const __vitePreload = async (load, files = [], importer) => {
  if (!document.querySelector('main')) return importFetched(load, files, importer);
  const scripts = files.filter((file) => file.endsWith('.js'));
  const addresses = scripts.map((file) => new URL(assetsURL(file, importer), location.href).href);
  try {
    await Promise.all(addresses.map(fetchOnce));
  } catch (failure) {
    // It tells whoever listens for failures.
    return importFetched(() => Promise.reject(failure));
  }
  return importFetched(load, files.filter((file) => !scripts.includes(file)), importer);
};
`;
