export interface PendingText {
  text: string;
  firstEventTs: number;
}

export interface FrameBatcher {
  push(agentKey: string, segmentKey: string, text: string, firstEventTs: number): void;
  flushNow(): void;
  /** Forgets what one agent has pending. */
  drop(agentKey: string): void;
  dropAll(): void;
}

/** Gathers live text, and hands it over once per display frame: each agent's by segment. */
export function createFrameBatcher(
  flush: (agentKey: string, segments: ReadonlyMap<string, PendingText>) => void,
): FrameBatcher {
  let pending = new Map<string, Map<string, PendingText>>();
  const frame = oncePerFrame(() => {
    const taken = pending;
    pending = new Map();
    for (const [agentKey, segments] of taken) flush(agentKey, segments);
  });
  return {
    push(agentKey, segmentKey, text, firstEventTs) {
      const segments = pending.get(agentKey) ?? new Map<string, PendingText>();
      const before = segments.get(segmentKey);
      const whole = before ? { ...before, text: before.text + text } : { text, firstEventTs };
      pending.set(agentKey, segments.set(segmentKey, whole));
      frame.request();
    },
    flushNow: frame.runNow,
    drop: (agentKey) => void pending.delete(agentKey),
    dropAll() {
      frame.cancel();
      pending.clear();
    },
  };
}

/** Runs an act on the next display frame, however often it is asked for until then. */
export function oncePerFrame(act: () => void) {
  let asked: number | undefined;
  const cancel = () => {
    if (asked !== undefined) cancelAnimationFrame(asked);
    asked = undefined;
  };
  return {
    request() {
      if (asked !== undefined) return;
      if (typeof requestAnimationFrame === 'undefined') act();
      else {
        asked = requestAnimationFrame(() => {
          asked = undefined;
          act();
        });
      }
    },
    runNow() {
      cancel();
      act();
    },
    cancel,
  };
}
