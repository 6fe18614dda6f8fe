/** Without an origin, browsers refuse to keep anything, and pages stop at their first line. What they keep lasts as long as they do. */
export function keepInMemory(): void {
  for (const name of ['localStorage', 'sessionStorage']) {
    Object.defineProperty(window, name, { value: memoryStore(), configurable: true });
  }
  let cookies = '';
  Object.defineProperty(document, 'cookie', {
    get: () => cookies,
    set(cookie: unknown) {
      const [pair = ''] = String(cookie).split(';');
      const [name] = pair.split('=');
      const others = cookies.split('; ').filter((one) => one && one.split('=')[0] !== name);
      cookies = [...others, pair].join('; ');
    },
  });
}

function memoryStore(): Storage {
  const kept = new Map<string, string>();
  const methods: Storage = {
    get length() {
      return kept.size;
    },
    key: (at) => [...kept.keys()][at] ?? null,
    getItem: (name) => kept.get(String(name)) ?? null,
    setItem: (name, value) => void kept.set(String(name), String(value)),
    removeItem: (name) => void kept.delete(String(name)),
    clear: () => kept.clear(),
  };
  // Pages also write `localStorage.theme = "dark"`.
  return new Proxy(methods, {
    get: (target, name) => (name in target ? Reflect.get(target, name) : kept.get(String(name))),
    set: (_, name, value) => !!kept.set(String(name), String(value)),
    deleteProperty: (_, name) => kept.delete(String(name)) || true,
    has: (target, name) => name in target || kept.has(String(name)),
    ownKeys: () => [...kept.keys()],
    getOwnPropertyDescriptor: (_, name) =>
      kept.has(String(name))
        ? { value: kept.get(String(name)), writable: true, enumerable: true, configurable: true }
        : undefined,
  });
}
