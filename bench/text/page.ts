import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { loadLayoutEngine } from '@dovrane/engines/text/loadLayoutEngine.ts';

let engine: LayoutEngine;

/** Takes the font as base64, as the engine and as the page use it. */
export async function open(font: string): Promise<void> {
  const bytes = Uint8Array.from(atob(font), (letter) => letter.charCodeAt(0));
  const { LayoutEngine } = await loadLayoutEngine();
  engine = new LayoutEngine();
  engine.addFont(bytes);
  document.fonts.add(await new FontFace('Measured', bytes).load());
}

/** How long the engine takes to lay out paragraphs, in milliseconds. */
export function byEngine(paragraphs: readonly string[]): number {
  const start = performance.now();
  for (const text of paragraphs) {
    engine.setText(text, 16, 600);
    engine.contentHeight();
  }
  return performance.now() - start;
}

/** The same as elements of a page. */
export function asHtml(paragraphs: readonly string[]): number {
  const sheet = document.createElement('div');
  sheet.style.cssText = 'font: 16px Measured; width: 600px';
  const start = performance.now();
  for (const text of paragraphs) {
    const paragraph = document.createElement('p');
    paragraph.textContent = text;
    sheet.append(paragraph);
  }
  document.body.append(sheet);
  void sheet.offsetHeight;
  const took = performance.now() - start;
  sheet.remove();
  return took;
}
