import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { openLayoutEngine } from '../engineInNode.ts';
import type { LayoutEngine } from '../layoutEngine.ts';

const LayoutEngine = openLayoutEngine();
const folder = join(import.meta.dirname, '../../../static/slides/fonts');

/** An engine with the fonts that serve these names, beside the one for all others. */
export function engineWith(...families: string[]): LayoutEngine {
  const engine = new LayoutEngine();
  for (const name of ['', ...families]) {
    const { family, paths } = JSON.parse(LayoutEngine.fontAssets(name));
    for (const file of paths) engine.addFontNamed(family, readFileSync(join(folder, file)));
  }
  return engine;
}
