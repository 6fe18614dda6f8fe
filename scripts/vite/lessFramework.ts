import type { Plugin } from 'vite';

const WRITES_CODE = 'uneval = (data) => devalue.uneval(data, replacer);';

/** Parts of the framework that no page of ours uses, and that look to a bundler as if one did. */
export const lessFramework: Plugin = {
  name: 'less-framework',
  apply: 'build',
  transform: {
    filter: {
      id: [
        /\/kit\/src\/runtime\/app\/internal\/transport\.js$/,
        /\/svelte\/src\/internal\/client\/dom\/elements\/custom-element\.js$/,
      ],
    },
    handler(code, id) {
      if (this.environment.name !== 'client') return undefined;
      // Components as elements of their own: nothing is left of it unless somebody makes one.
      if (id.endsWith('/custom-element.js')) return { code, map: null, moduleSideEffects: false };
      // Only its server writes data into pages as code.
      if (!code.includes(WRITES_CODE)) return this.error('The framework writes data another way.');
      return { code: code.replace(WRITES_CODE, ''), map: null };
    },
  },
};
