import { DeckShapes } from './deckShapes.ts';
import { linkTo } from './text/paragraphLooks.ts';
import { indent, setAlignment, setList, setSpacing, toggleBullet } from './text/setParagraph.ts';
import {
  deleteText,
  formatLetters,
  insertText,
  mergeParagraph,
  runText,
  splitParagraph,
  writeShape,
} from './text/editText.ts';

/**
 * How the texts of shapes and cells change. Runs are numbered across the whole slide, characters are code points within a
 * run. The numbers are those of the scene that was asked for last, and stay right through several edits.
 */
export class DeckTexts extends DeckShapes {
  runText(slide: number, run: number): string {
    return runText(this, slide, run);
  }

  /** A line feed is a line break within the paragraph. */
  insertText(slide: number, run: number, at: number, text: string): boolean {
    return insertText(this, slide, run, at, text) !== undefined;
  }

  deleteText(slide: number, run: number, at: number, count: number): boolean {
    return deleteText(this, slide, run, at, count);
  }

  splitParagraph(slide: number, run: number, at: number): boolean {
    return splitParagraph(this, slide, run, at) !== undefined;
  }

  mergeParagraph(slide: number, run: number): boolean {
    return mergeParagraph(this, slide, run);
  }

  /** -1 leaves a look as it is, 0 takes it away, 1 gives it. */
  formatRun(
    slide: number,
    run: number,
    from: number,
    to: number,
    bold: number,
    italic: number,
    underline: number,
    strike: number,
  ): boolean {
    const looks = Object.entries({ bold, italic, underline, strike }).flatMap(([name, wanted]) =>
      wanted < 0 ? [] : [[name, wanted > 0 ? '1' : '0']],
    );
    return formatLetters(this, slide, run, [from, to], Object.fromEntries(looks));
  }

  /** Six digits; "" for the colour of the theme. */
  colorRun(slide: number, run: number, from: number, to: number, colour: string): boolean {
    return formatLetters(this, slide, run, [from, to], { colour });
  }

  highlightRun(slide: number, run: number, from: number, to: number, highlight: string): boolean {
    return formatLetters(this, slide, run, [from, to], { highlight });
  }

  applyFont(slide: number, run: number, from: number, to: number, font: string): boolean {
    return formatLetters(this, slide, run, [from, to], { font });
  }

  /** In hundredths of a point. */
  sizeRun(slide: number, run: number, from: number, to: number, size: number): boolean {
    return formatLetters(this, slide, run, [from, to], { size: `${Math.round(size)}` });
  }

  /** An address, "#<key>" for a slide, "" for none. */
  linkRun(slide: number, run: number, from: number, to: number, address: string): boolean {
    const link = linkTo(this, address);
    return link !== undefined && formatLetters(this, slide, run, [from, to], { link });
  }

  /** "arabicPeriod" and the like, as files name them; "" takes the numbers away. */
  setNumberStyle(slide: number, run: number, style: string): boolean {
    return setList(this, slide, run, style || 'none');
  }

  toggleBullet(slide: number, run: number): boolean {
    return toggleBullet(this, slide, run);
  }

  /** As scenes have them in `pa`. */
  setParaAlign(slide: number, run: number, alignment: number): boolean {
    return setAlignment(this, slide, run, alignment);
  }

  /** As scenes have it in `lsp`. */
  setLineSpacing(slide: number, run: number, spacing: number): boolean {
    return setSpacing(this, slide, run, spacing);
  }

  /** One level further in or out. */
  adjustIndent(slide: number, run: number, step: number): boolean {
    return indent(this, slide, run, step);
  }

  /** The whole text of a shape, its paragraphs apart by line feeds, written as the difference to what stands there. */
  setShapeText(slide: number, shape: number, text: string): boolean {
    return writeShape(this, slide, shape, text);
  }
}
