/**
 * Tells how many seconds are left whenever that changes, until none are; the answer ends it before. It counts by the clock, since
 * pages in the background hear their timers late.
 */
export function countDown(seconds: number, tell: (left: number) => void): () => void {
  const endsAt = performance.now() + seconds * 1000;
  let told = seconds;
  const ticking = setInterval(() => {
    const left = Math.max(0, Math.ceil((endsAt - performance.now()) / 1000));
    if (left === 0) clearInterval(ticking);
    if (left === told) return;
    told = left;
    tell(left);
  }, 250);
  return () => clearInterval(ticking);
}
