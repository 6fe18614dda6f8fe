import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../run.mjs';

// A computed key, `icons[key]`, draws all icons into every page that the component is on.

const found = ['ui/src', 'players', 'src', 'pages'].flatMap((room) =>
  readdirSync(join(root, room), { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.gallery)\.(svelte|ts)$/.test(file))
    .map((file) => `${room}/${file}`)
    .filter((file) => /\bicons\[/.test(readFileSync(join(root, file), 'utf8'))),
);
for (const file of found) console.error(`${file}: name the icons one by one, not as icons[…]`);
process.exit(found.length > 0 ? 1 : 0);
