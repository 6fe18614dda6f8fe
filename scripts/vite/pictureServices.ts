import { readFile, writeFile } from 'node:fs/promises';
import type { Adapter } from '@sveltejs/kit';

const setting = (name: string, usual: string) => process.env[`DOVRANE_${name}`] || usual;
const openverse = setting('OPENVERSE_URL', 'https://api.openverse.org');
const commons = setting('COMMONS_URL', 'https://commons.wikimedia.org');

/** Who finds free pictures for a person. Pages may reach these hosts outside, and no other. */
export const pictureServices = {
  openverse,
  commons,
  hosts: [
    ...new Set(
      [
        openverse,
        commons,
        setting('OPENVERSE_PICTURES', openverse),
        setting('COMMONS_PICTURES', 'https://upload.wikimedia.org'),
      ].map((address) => new URL(address).origin),
    ),
  ],
};

/** Writes the hosts into the page, where whoever serves it finds them. */
export function namingPictureHosts(adapter: Adapter, page: string): Adapter {
  const named = `<meta name="picture-hosts" content="${pictureServices.hosts.join(' ')}" />`;
  return {
    ...adapter,
    async adapt(builder) {
      await adapter.adapt(builder);
      const html = await readFile(page, 'utf8');
      await writeFile(page, html.replace('<title>', `${named}\n    <title>`));
    },
  };
}
