import type { Diagrams, FetchDiagrams } from './diagrams.ts';

declare global {
  /** Set by the script; a lesson in a single file holds it already. */
  var mermaid: Diagrams | undefined;
}

/** For pages that can load nothing but classic scripts, such as those in a folder on a disk. */
export function diagramScript(address: string): FetchDiagrams {
  let asked: Promise<Diagrams> | undefined;
  // Else it would look for texts to draw once its page has loaded, and take drawings for some.
  globalThis.mermaid?.initialize({ startOnLoad: false });
  return () => {
    asked ??= loadScript(address).catch((error) => {
      // The next diagram asks again.
      asked = undefined;
      throw error;
    });
    return asked;
  };
}

async function loadScript(address: string): Promise<Diagrams> {
  if (!globalThis.mermaid) {
    const script = document.createElement('script');
    script.src = address;
    await new Promise((resolve, reject) => {
      script.addEventListener('load', resolve);
      script.addEventListener('error', () => reject(new Error(`No diagrams at ${address}`)));
      document.head.append(script);
    });
  }
  if (!globalThis.mermaid) throw new Error(`${address} draws no diagrams`);
  return globalThis.mermaid;
}
