import type { Plugin } from 'vite';

/** `fetch(() => import('./a.js'), __vite__mapDeps([0, 1]), …)`, where some names may be taken out of the file at once. */
const IMPORT =
  /([\w$]+)\((?:\(\)=>|async\(\)=>\{let\{[^}]*\}=await )import\(`([^`]+)`\)(?:\.then\(e=>e\.(\w+)\))?(?:;return\{[^}]*\}\})?,__vite__mapDeps\(\[([\d,]+)\]\),import\.meta\.url\)/g;
const FILES = /^const __vite__mapDeps=.*?m\.f=(\[.*?\])/;

/**
 * Pages import some hundred files on demand, and each of these imports is written out, twice with the name of its file.
 * This writes it as a call with numbers.
 */
export const importsByName: Plugin = {
  name: 'imports-by-name',
  apply: 'build',
  generateBundle: {
    // Vite lists the files at the end.
    order: 'post',
    handler(_options, bundle) {
      if (this.environment.name !== 'client') return;
      for (const chunk of Object.values(bundle)) {
        if (chunk.type !== 'chunk') continue;
        const files: string[] = JSON.parse(FILES.exec(chunk.code)?.[1] ?? '[]');
        let fetch = '';
        const code = chunk.code.replace(IMPORT, (whole, name, file, part, list) => {
          if (files[parseInt(list)] !== file) return whole;
          fetch = name;
          return `fetch$(${list})${part ? `.then(e=>e.${part})` : ''}`;
        });
        if (fetch)
          chunk.code = `${code}
function fetch$(...list){const files=__vite__mapDeps(list);return ${fetch}(()=>import(files[0]),files,import.meta.url)}`;
      }
    },
  },
};
