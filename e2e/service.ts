import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { mkdtemp } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { lateSeed, openLateLine } from './lateLine.ts';
import { followService, leaveService } from './usedFiles.ts';

export interface OwnService {
  /** `http://localhost:…`; the same after a restart. */
  readonly address: string;
  /** Of the process, which is another one after a restart. */
  readonly pid: number | undefined;
  /** Ends the service and starts it again on the same data; "kill" gives it no time to close. */
  restart(how?: 'stop' | 'kill'): Promise<void>;
  /** Ends it at once, until it is restarted. */
  end(): Promise<void>;
  stop(): Promise<void>;
}

/** Starts a service with new, empty data of its own; its agents answer at once, or at human pace. */
export async function startOwnService(
  pace?: 'human',
  more: readonly string[] = [],
): Promise<OwnService> {
  const data = await mkdtemp(join(tmpdir(), 'dovrane-'));
  const options = ['--faults', ...(pace === 'human' ? [] : ['--instant']), ...more];
  let running = await start(data, '0', options);
  const { port } = new URL(running.address);
  const line = lateSeed === undefined ? undefined : await openLateLine(running.address);
  // A journey that fails doesn't come to its end, but the process that played it does.
  const leave = () => {
    running.kill();
    rmSync(data, { recursive: true, force: true, maxRetries: 5 });
  };
  process.once('exit', leave);
  return {
    address: line?.address ?? running.address,
    get pid() {
      return running.pid;
    },
    async restart(how = 'stop') {
      await running.end(how === 'kill' ? 'SIGKILL' : 'SIGINT');
      running = await start(data, port, options);
    },
    end: () => running.end('SIGKILL'),
    async stop() {
      await running.end('SIGINT');
      line?.close();
      process.off('exit', leave);
      rmSync(data, { recursive: true });
    },
  };
}

/** A process of its own, as a person starts it. */
async function start(data: string, port: string, options: string[]) {
  const main = join(import.meta.dirname, '../service/main.ts');
  const tells = ['--import', join(import.meta.dirname, 'usedFiles.ts')];
  const args = [...tells, main, '--data', data, '--port', port, ...options];
  const service = spawn(process.execPath, args, { stdio: ['ignore', 'pipe', 'inherit', 'ipc'] });
  const exit = once(service, 'exit');
  const said = service.stdout ? once(createInterface(service.stdout), 'line') : exit;
  const [line] = await Promise.race([said, exit]);
  const address = /http:\/\/localhost:\d+/.exec(String(line))?.[0];
  if (!address) throw new Error(`The service did not start: ${line}`);
  await followService(service);
  return {
    address,
    pid: service.pid,
    kill: () => service.kill('SIGKILL'),
    async end(signal: NodeJS.Signals) {
      if (signal === 'SIGINT') await leaveService(service);
      service.kill(signal);
      await exit;
    },
  };
}
