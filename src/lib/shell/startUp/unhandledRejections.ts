/** A promise that was rejected while nobody listened. */
export interface RejectionDescription {
  message: string;
  stack: string | null;
  /** The name of the error or of the value's type. */
  kind: string;
}

export interface RejectionReport extends RejectionDescription {
  /** How many rejections the report stands for. */
  seen: number;
}

interface ReportOptions {
  now?: () => number;
  /** How long the same rejection is only counted after it was reported. */
  windowMs?: number;
  sink?: (report: RejectionReport) => void;
}

/** Reports rejections that nobody handled, a repeated one only now and then. Answers how to stop. */
export function reportUnhandledRejections({
  now = Date.now,
  windowMs = 10_000,
  sink = writeToConsole,
}: ReportOptions = {}): () => void {
  if (typeof window === 'undefined') return () => {};
  const reported = new Map<string, { at: number; suppressed: number }>();

  const hear = ({ reason }: PromiseRejectionEvent) => {
    const description = describeRejection(reason);
    const key = JSON.stringify([description.message, description.stack]);
    const before = reported.get(key);
    const at = now();
    if (before && at - before.at <= windowMs) {
      before.suppressed += 1;
      return;
    }
    reported.set(key, { at, suppressed: 0 });
    try {
      sink({ ...description, seen: 1 + (before?.suppressed ?? 0) });
    } catch {
      // Failing here would be one more rejection to report.
    }
  };
  window.addEventListener('unhandledrejection', hear);
  return () => window.removeEventListener('unhandledrejection', hear);
}

export function describeRejection(reason: unknown): RejectionDescription {
  if (reason instanceof Error) {
    const { name, message, stack = null } = reason;
    return { message: message || name, stack, kind: name };
  }
  if (typeof reason !== 'object' || reason === null) {
    return { message: String(reason), stack: null, kind: typeof reason };
  }
  const maker: unknown = reason.constructor;
  const kind = typeof maker === 'function' && maker.name !== '' ? maker.name : 'object';
  return { message: jsonOf(reason), stack: null, kind };
}

function jsonOf(value: object): string {
  try {
    // An object may say of itself that it has no JSON.
    const json: string | undefined = JSON.stringify(value);
    return json ?? '[object]';
  } catch {
    return Object.prototype.toString.call(value);
  }
}

function writeToConsole({ kind, message, stack, seen }: RejectionReport): void {
  const times = seen > 1 ? ` (seen ${seen} times)` : '';
  console.error(
    `[unhandled rejection] ${kind}: ${message}${times}`,
    stack ?? '(no stack: the promise was rejected with a value, not an error)',
  );
}
