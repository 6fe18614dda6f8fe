/**
 * Gives the longest task of the page since the call, in milliseconds. Messages to itself come as soon
 * as the page is free, so the time between two shows its tasks.
 */
export function watchTasks(): () => number {
  const { port1, port2 } = new MessageChannel();
  let last = performance.now();
  let longest = 0;
  port1.addEventListener('message', () => {
    const now = performance.now();
    longest = Math.max(longest, now - last);
    last = now;
    port2.postMessage(null);
  });
  port1.start();
  port2.postMessage(null);
  return () => {
    port1.close();
    return longest;
  };
}
