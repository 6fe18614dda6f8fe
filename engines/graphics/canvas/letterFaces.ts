import { fontUrl } from '../../fonts/fontLoader.ts';
import { fetchPackageFile } from '../../fonts/packageFiles.ts';
import type { LayoutEngine } from '../../text/layoutEngine.ts';
import { boardFaceFor, boardFamilies, boardFamily, DISPLAY_FAMILY } from '../fonts/boardFonts.ts';
import type { DvgShape, TextShape } from '../scene/shapes.ts';
import { textStyleRuns } from '../text/styleRuns.ts';
import { cellsOf, cellText } from '../tables/cells.ts';

/** The fonts that letters on a canvas can have. */
export const availableFamilies = (): readonly string[] => boardFamilies;

/** Brings an engine the fonts of the texts that it sets, each once. */
export class LetterFaces {
  readonly #layout: LayoutEngine;
  readonly #files = new Map<string, Promise<void>>();
  readonly #served = new WeakSet<DvgShape>();

  constructor(layout: LayoutEngine) {
    this.#layout = layout;
  }

  /** Whether some have come that were not there. Rejects when one cannot be had; the next call tries again. */
  async bring(shapes: readonly DvgShape[]): Promise<boolean> {
    const before = this.#layout.fontCount;
    const others = shapes.filter((shape) => !this.#served.has(shape));
    const faces = new Map([...facesIn(others)].map((face) => [face.file, face]));
    await Promise.all([...faces.values()].map(({ file, family }) => this.#fetch(file, family)));
    // Letters along a path are drawn by the page, which has these fonts too.
    const along = others.filter((shape) => shape.kind === 'text' && shape.pathId !== undefined);
    await Promise.all(
      along.map((shape) => shape.kind === 'text' && document.fonts.load(fontOf(shape))),
    );
    for (const shape of others) this.#served.add(shape);
    return this.#layout.fontCount > before || along.length > 0;
  }

  #fetch(file: string, family: string): Promise<void> {
    let coming = this.#files.get(file);
    if (!coming) {
      coming = this.#add(file, family);
      this.#files.set(file, coming);
      coming.catch(() => this.#files.delete(file));
    }
    return coming;
  }

  async #add(file: string, family: string): Promise<void> {
    const answer = await fetchPackageFile(fontUrl(`${file}.ttf`));
    if (!answer.ok) throw new Error(`The font ${file} answered ${answer.status}`);
    this.#layout.addFontNamed(family, new Uint8Array(await answer.arrayBuffer()));
  }
}

const fontOf = ({ bold, italic, fontFamily }: TextShape) =>
  `${italic ? 'italic ' : ''}${bold ? 700 : 500} 16px "${boardFamily(fontFamily)}"`;

function* facesIn(shapes: readonly DvgShape[]): Generator<{ file: string; family: string }> {
  const texts = shapes.flatMap((shape) =>
    shape.kind === 'table' ? cellsOf(shape).map((cell) => cellText(shape, cell)) : [shape],
  );
  for (const text of texts) {
    if (text.kind !== 'text') continue;
    // How wide its lines are does not matter here.
    const styled = textStyleRuns({ ...text, wrapWidth: 0 }, DISPLAY_FAMILY);
    for (const run of styled.ok ? styled.runs : []) {
      const family = boardFamily(run.family);
      const face = boardFaceFor({ ...run, family });
      if (face) yield { file: face.file, family };
    }
  }
}
