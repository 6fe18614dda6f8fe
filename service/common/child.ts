import { fork, type ChildProcess } from 'node:child_process';

interface Begun {
  /** In megabytes. */
  memory: number;
  /** Further options of Node. */
  options?: readonly string[];
  /** Without it the process gets what the service has. */
  env?: Readonly<Record<string, string>>;
  /** The folder in which it works. */
  cwd?: string;
}

/** Begins a process beside the service that runs a module, and talks with it. A service that ends does not wait for it. */
export function beginChild(file: string, { memory, options = [], env, cwd }: Begun): ChildProcess {
  const begun = fork(file, {
    execArgv: [`--max-old-space-size=${memory}`, ...options],
    ...(env && { env }),
    cwd,
    // Bytes arrive as they are.
    serialization: 'advanced',
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  begun.unref();
  begun.channel?.unref();
  return begun;
}
