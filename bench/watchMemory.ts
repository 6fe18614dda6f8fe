import { execFileSync } from 'node:child_process';

/** How many megabytes more a process holds at any time than at the beginning. */
export function watchMemory(pid: number) {
  const held = () => Number(execFileSync('ps', ['-o', 'rss=', '-p', String(pid)])) / 1024;
  let before = 0;
  let most = 0;
  let timer: NodeJS.Timeout | undefined;
  return {
    begin() {
      before = held();
      timer = setInterval(() => (most = Math.max(most, held())), 50);
    },
    end() {
      clearInterval(timer);
      return Math.max(0, most - before);
    },
  };
}
