import { spawn } from 'node:child_process';
import { node, root } from './run.mjs';
import { findChromium } from './setup/chromium.mjs';
import buildClient from './setup/client.mjs';
import { findMailHost } from './setup/mailHost.mjs';
import { installPackages } from './setup/packages.mjs';
import { prepareFonts } from './setup/preparedFonts.mjs';

const [browser] = await Promise.all([findChromium(), installPackages().then(prepareFonts)]);
await findMailHost();
await buildClient();
const env = { ...process.env, DOVRANE_CHROMIUM: browser };
spawn(node, ['bench/print.ts', ...process.argv.slice(2)], { cwd: root, env, stdio: 'inherit' });
