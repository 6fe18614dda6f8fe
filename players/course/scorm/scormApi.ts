export type ScormVersion = 'scorm12' | 'scorm2004';

/** What a platform offers the courses that it opens. */
export interface ScormApi {
  /** Tells whether the platform keeps anything from now on. */
  begin(): boolean;
  /** Nothing known is "". */
  read(element: string): string;
  write(values: Readonly<Record<string, string | number>>): void;
  keep(): void;
  end(): void;
}

const OFFERED = { scorm12: 'API', scorm2004: 'API_1484_11' } as const;
const CALLS = {
  scorm12: {
    begin: 'LMSInitialize',
    read: 'LMSGetValue',
    write: 'LMSSetValue',
    keep: 'LMSCommit',
    end: 'LMSFinish',
    lastError: 'LMSGetLastError',
  },
  scorm2004: {
    begin: 'Initialize',
    read: 'GetValue',
    write: 'SetValue',
    keep: 'Commit',
    end: 'Terminate',
    lastError: 'GetLastError',
  },
} as const;

/** Windows can have opened each other in a ring. */
const MOST_FRAMES = 50;

/** It stands in a frame above the page, or above the page that opened its window. */
export function findScormApi(page: object, version: ScormVersion): ScormApi | null {
  let frame: unknown = page;
  try {
    for (let step = 0; isObject(frame) && step < MOST_FRAMES; step += 1) {
      const offered: unknown = Reflect.get(frame, OFFERED[version]);
      if (isObject(offered)) return apiOf(offered, version);
      const above: unknown = Reflect.get(frame, 'parent');
      frame = isObject(above) && above !== frame ? above : Reflect.get(frame, 'opener');
    }
  } catch {
    // A frame of another origin: whatever stands above it is out of reach.
  }
  return null;
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

function apiOf(offered: object, version: ScormVersion): ScormApi {
  const calls = CALLS[version];
  /** What fails on the platform's side must not stop who learns. */
  const call = (name: string, ...told: readonly string[]): string => {
    try {
      const method: unknown = Reflect.get(offered, name);
      const answer: unknown =
        typeof method === 'function' ? Reflect.apply(method, offered, told) : undefined;
      return String(answer ?? '');
    } catch (failure) {
      console.warn('[course]', name, failure);
      return '';
    }
  };
  const warnUnless = (answer: string, what: string) => {
    if (answer !== 'true') console.warn('[course] refused:', what, call(calls.lastError));
  };
  return {
    begin: () => call(calls.begin, '') === 'true',
    read: (element) => call(calls.read, element),
    write(values) {
      for (const [element, value] of Object.entries(values))
        warnUnless(call(calls.write, element, `${value}`), element);
    },
    keep: () => warnUnless(call(calls.keep, ''), calls.keep),
    end: () => warnUnless(call(calls.end, ''), calls.end),
  };
}
