import type { Plugin } from 'vite';

const ROUTE_FILE = /\/pages\/(.+\/)?\+\w+\.(svelte|ts)$/;

/**
 * The framework first builds a server, of which we use one answer: the page that starts the client. No page is drawn
 * there, so all are empty.
 */
export const serverWithoutPages: Plugin = {
  name: 'server-without-pages',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'ssr',
  load: {
    filter: { id: ROUTE_FILE },
    // The framework warns of layouts that leave their pages out.
    handler: (id) => (id.endsWith('.svelte') ? '{@render children()}' : ''),
  },
};
