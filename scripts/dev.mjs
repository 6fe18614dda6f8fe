import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { parseArgs } from 'node:util';
import { node, root, withTools } from './run.mjs';
import { installPackages } from './setup/packages.mjs';
import { prepareFonts } from './setup/preparedFonts.mjs';

// The client with hot reload, and behind the same address the service, restarted on each change.

const given = process.argv.slice(2);
const options = /** @type {const} */ ({ port: { type: 'string', default: '5173' } });
const { values } = parseArgs({ args: given, options, strict: false });
await installPackages();
await prepareFonts();

const port = await freePort();
// The service takes all options but for the port: of two, the last one counts.
const serviceArgs = ['--watch', 'service/main.ts', ...given, '--port', port];
const service = start(serviceArgs, ['ignore', 'ignore', 'inherit']);
const client = start(['node_modules/vite/bin/vite.js', '--port', String(values.port)], 'inherit');

client.once('exit', (code) => {
  service.kill();
  process.exit(code ?? 0);
});
// Ctrl+C reaches both by itself.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => client.kill());

/**
 * @param {string[]} args
 * @param {import('node:child_process').StdioOptions} stdio
 */
function start(args, stdio) {
  const env = { ...withTools(), DOVRANE_SERVICE: `http://localhost:${port}` };
  return spawn(node, args, { cwd: root, env, stdio });
}

/** The service keeps one port over its restarts. */
async function freePort() {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const address = server.address();
  server.close();
  return String(typeof address === 'object' && address?.port);
}
