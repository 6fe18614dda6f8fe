export type PhoneSystem = 'ios' | 'android';

/** The phone's system, when the page stands in the phone's shell; null in a browser, also of a phone. */
export function phoneSystem(): PhoneSystem | null {
  // The shell puts it there before the page starts.
  const shell: unknown = Reflect.get(globalThis, 'Capacitor');
  if (typeof shell !== 'object' || shell === null) return null;
  const getPlatform: unknown = Reflect.get(shell, 'getPlatform');
  const system: unknown = typeof getPlatform === 'function' ? getPlatform.call(shell) : null;
  return system === 'ios' || system === 'android' ? system : null;
}
