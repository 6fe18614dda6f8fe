import { drawnText, type Drawn } from '@dovrane/engines/graphics/draw/drawn.ts';
import { boardsPage } from '@dovrane/engines/graphics/export/boardsPage.ts';
import { drawBoard, framesOf } from '@dovrane/engines/graphics/export/drawBoard.ts';
import { drawingInNode } from '@dovrane/engines/graphics/export/exportsInNode.ts';
import { fontStyleFor } from '@dovrane/engines/graphics/fonts/embedFonts.ts';
import { fontDataInNode } from '@dovrane/engines/graphics/fonts/fontsInNode.ts';
import { collectFontUsage } from '@dovrane/engines/graphics/fonts/fontUsage.ts';
import { readDvgScene } from '@dovrane/engines/graphics/scene/readScene.ts';
import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { ArtifactExport } from '../../area/artifactExport.ts';
import { dataUrlOf, ownPicture, withOwnPictures } from '../picture/ownPictures.ts';

/** One web page with all boards, which needs nothing else. */
export const pageExport: ArtifactExport = {
  kind: 'dvg',
  format: 'html_single_file',
  ending: 'html',
  isUsual: true,
  isMailed: true,
  type: 'text/html; charset=utf-8',
  async write(files, read, { title }) {
    const file = files.find(({ path }) => path === CANVAS_JSON);
    const bytes = file && read(file);
    const drawing = bytes && readDvgScene(Buffer.from(bytes).toString());
    if (!drawing?.ok) return undefined;
    const { scene } = drawing;
    const shapes = scene.shapes.flatMap((shape): DvgShape[] => {
      if (shape.kind !== 'image') return [withOwnPictures(shape, files, read)];
      const picture = ownPicture(shape.href, files, read);
      return picture ? [{ ...shape, href: dataUrlOf(picture) }] : [];
    });
    const all = drawingInNode(shapes);
    const boards = framesOf(scene).map((frame) => drawBoard(shapes, frame, all));
    const [first, ...others] = boards;
    if (!first) return undefined;
    // The fonts of all boards stand in the first one.
    const usage = collectFontUsage({ name: 'g', attributes: {}, children: boards });
    const css = await fontStyleFor(usage, fontDataInNode);
    const style: Drawn = { name: 'style', attributes: {}, children: [css] };
    const withFonts = { ...first, children: [style, ...first.children] };
    return Buffer.from(boardsPage({ title, pictures: [withFonts, ...others].map(drawnText) }));
  },
};
