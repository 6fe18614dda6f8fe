import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { parseArgs } from 'node:util';
import { node, root, withTools } from './run.mjs';
import { installPackages } from './setup/packages.mjs';
import { prepareFonts } from './setup/preparedFonts.mjs';

// The client with hot reload, and behind the same address the service, restarted on each change.

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '5173' },
    data: { type: 'string', default: 'data' },
  },
});
await installPackages();
await prepareFonts();

const port = await freePort();
const serviceArgs = ['--watch', 'service/main.ts', '--port', port, '--data', values.data];
const service = start(serviceArgs, ['ignore', 'ignore', 'inherit']);
const client = start(['node_modules/vite/bin/vite.js', '--port', values.port], 'inherit');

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
