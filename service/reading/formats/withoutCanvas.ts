import { registerHooks } from 'node:module';

/**
 * The PDF library loads a native canvas as soon as it is imported, which takes as long as all the rest. Whoever reads
 * text alone draws nothing, so import this first.
 */
registerHooks({
  resolve: (name, context, next) =>
    name === '@napi-rs/canvas' ? { url: EMPTY, shortCircuit: true } : next(name, context),
});
const EMPTY = 'node:module';

// It only looks whether they are there.
Object.assign(globalThis, { DOMMatrix: Object, Path2D: Object });
