import { once } from 'node:events';
import { connect, createServer, type AddressInfo, type Socket } from 'node:net';

/** Set by `npm run late`: the same seed gives a journey the same delays again. */
export const lateSeed = process.env['LATE_SEED'];

const LATEST_ANSWER_MS = 400;
/** Questions overtake each other too. */
const LATEST_QUESTION_MS = 100;

let state = 0;

/** Every journey draws from the beginning, so that it can be repeated alone. */
export function beginDelays(journey: string): void {
  state = 0;
  for (const letter of `${lateSeed} ${journey}`) {
    state = Math.imul(state ^ (letter.codePointAt(0) ?? 0), 0x01000193);
  }
}

/** Below 1, from 0 on. */
function draw(): number {
  state = (state + 0x6d2b79f5) | 0;
  let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
  mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

/**
 * A line to a service on which all comes late: connections overtake each other, and what goes over one of them stays
 * in its order.
 */
export async function openLateLine(service: string) {
  const { port } = new URL(service);
  const open = new Set<Socket>();
  const line = createServer({ allowHalfOpen: true, noDelay: true }, (page) => {
    const there = connect({ port: Number(port), host: '127.0.0.1', allowHalfOpen: true });
    there.setNoDelay();
    carry(page, there, LATEST_QUESTION_MS);
    carry(there, page, LATEST_ANSWER_MS);
    for (const socket of [page, there]) {
      open.add(socket);
      socket.once('close', () => open.delete(socket));
    }
  });
  await once(line.listen(0, '127.0.0.1'), 'listening');
  return {
    // A server that listens on a port has such an address.
    address: `http://localhost:${(line.address() as AddressInfo).port}`,
    close() {
      line.close();
      for (const socket of open) socket.destroy();
    },
  };
}

function carry(from: Socket, to: Socket, latest: number): void {
  const waiting: (() => void)[] = [];
  let due = 0;
  const later = (act: () => void) => {
    due = Math.max(due, performance.now() + draw() * latest);
    waiting.push(act);
    // Timers of almost the same moment may change places.
    setTimeout(() => waiting.shift()?.(), Math.max(0, due - performance.now()));
  };
  from.on('data', (bytes) => later(() => to.write(bytes)));
  from.on('end', () => later(() => to.end()));
  // Whoever breaks a connection says nothing more; "close" follows.
  from.on('error', () => {});
  from.on('close', (isBroken) => later(() => isBroken && to.destroy()));
}
