import { readFile, writeFile } from 'node:fs/promises';
import type { Adapter } from '@sveltejs/kit';

/** Writes into the page which hosts outside it may reach for what, where whoever serves it finds them. */
export function namingHosts(
  adapter: Adapter,
  page: string,
  hosts: Readonly<Record<string, readonly string[]>>,
): Adapter {
  const named = Object.entries(hosts)
    .map(([what, names]) => `<meta name="${what}-hosts" content="${names.join(' ')}" />\n    `)
    .join('');
  return {
    ...adapter,
    async adapt(builder) {
      await adapter.adapt(builder);
      const html = await readFile(page, 'utf8');
      await writeFile(page, html.replace('<title>', `${named}<title>`));
    },
  };
}
