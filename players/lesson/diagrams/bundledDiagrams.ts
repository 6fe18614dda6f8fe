import type { Diagrams } from './diagrams.ts';

/** For hosts that are built with a bundler: only what the kind of a diagram needs is fetched. */
export const bundledDiagrams = async (): Promise<Diagrams> => (await import('mermaid')).default;
