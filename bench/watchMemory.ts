import { execFileSync } from 'node:child_process';

/**
 * How many megabytes more a process holds at any time than at the beginning. Of what a page fetches, browsers keep up to
 * 200 MB for whoever drives them: for pages that read large files, this says so much more than people would see.
 */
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
