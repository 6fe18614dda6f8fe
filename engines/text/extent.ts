import type { Outline } from './font.ts';
import type { Curves } from './glyphMask.ts';
import type { Line } from './layout.ts';

/** How far up and down letters are painted, which can be above and below their lines. */
export function paintedExtent(lines: readonly Line[]): { top: number; bottom: number } {
  let [top, bottom] = [0, 0];
  for (const { boxes, baseline } of lines) {
    for (const { piece } of boxes) {
      const { shaped, face, scale } = piece;
      for (let order = 0; order < shaped.glyphs.length; order += 1) {
        const glyph = shaped.glyphs[order] ?? 0;
        const up = shaped.ups[order] ?? 0;
        const layers = face.font.layers(glyph);
        // What has colours of its own is painted by its layers alone.
        for (const { outline } of layers.length > 0
          ? layers
          : [{ outline: face.font.outline(glyph) }]) {
          const { highest, lowest } = heights(outline);
          top = Math.min(top, baseline - (highest + up) * scale);
          bottom = Math.max(bottom, baseline - (lowest + up) * scale);
        }
      }
    }
  }
  return { top, bottom };
}

interface Heights {
  highest: number;
  lowest: number;
}

const known = new WeakMap<Curves, Heights>();

function heights(outline: Outline): Heights {
  if (!(outline instanceof Float32Array)) return outline;
  let found = known.get(outline);
  if (!found) {
    found = { highest: -Infinity, lowest: Infinity };
    for (let at = 1; at < outline.length; at += 2) {
      const y = outline[at] ?? 0;
      found = { highest: Math.max(found.highest, y), lowest: Math.min(found.lowest, y) };
    }
    known.set(outline, found);
  }
  return found;
}
