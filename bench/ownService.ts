import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startService } from '../service/startService.ts';

/** A service with new data that serves the built client, or another one. */
export async function startOwnService(client?: string) {
  const data = await mkdtemp(join(tmpdir(), 'dovrane-'));
  const { address, service, stop } = await startService({ port: 0, data, client, instant: true });
  return {
    address,
    service,
    async stop() {
      await stop();
      await rm(data, { recursive: true });
    },
  };
}
