import { join } from 'node:path';
import { familyFor, filesOf } from '@dovrane/engines/fonts/catalogue.ts';

export const FONTS = join(import.meta.dirname, '../../../static/slides/fonts');

let opening: ReturnType<typeof openCanvas> | undefined;

/**
 * Answers what lets `draw` use a canvas as pages do, for as long as it takes: other modules tell pages and programs apart
 * by looking for one.
 */
export async function asInPages(): Promise<<Made>(draw: () => Made) => Made> {
  const canvas = await (opening ??= openCanvas());
  return (draw) => {
    const before = Object.keys(canvas).map(
      (name) => [name, Object.getOwnPropertyDescriptor(globalThis, name)] as const,
    );
    Object.assign(globalThis, canvas);
    try {
      return draw();
    } finally {
      for (const [name, own] of before) {
        if (own) Object.defineProperty(globalThis, name, own);
        else Reflect.deleteProperty(globalThis, name);
      }
    }
  };
}

async function openCanvas() {
  // Slides look the same on every computer, whatever letters that has.
  process.env['DISABLE_SYSTEM_FONTS_LOAD'] ??= '1';
  // Whoever reads PDFs in the same process keeps it from loading by its short name.
  const library = await import('@napi-rs/canvas/index.js');
  const { Canvas: OffscreenCanvas, DOMMatrix, GlobalFonts, ImageData, Path2D } = library;
  const letters = { 'system-ui': familyFor('Arial'), 'DejaVu Sans': 'DejaVu Sans' };
  for (const [name, family] of Object.entries(letters)) {
    for (const file of filesOf(family)) GlobalFonts.registerFromPath(join(FONTS, file), name);
  }
  return { DOMMatrix, ImageData, OffscreenCanvas, Path2D };
}
