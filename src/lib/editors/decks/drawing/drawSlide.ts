import { renderSlideScene } from '@dovrane/engines/deck/draw/renderSlideScene.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import type { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { loadLetters } from './loadLetters.ts';

interface Material {
  /** EMU. */
  slideWidth: number;
  layout: LayoutEngine | undefined;
  /** Of this slide alone, from now on. */
  pictures: SlidePictures;
  /** Asked after each wait. */
  isWanted?: () => boolean;
}

/** Draws a slide as large as the canvas is; resolves once all its letters and pictures are there. */
export async function drawSlide(
  context: CanvasRenderingContext2D,
  scene: SlideScene,
  { slideWidth, layout, pictures, isWanted = () => true }: Material,
): Promise<void> {
  const { width, height } = context.canvas;
  const scale = width / slideWidth;
  const draw = () => {
    if (!isWanted()) return;
    renderSlideScene(context, scene, width, height, scale, layout, pictures.images);
  };
  draw();
  if (layout && (await loadLetters(scene, layout)) > 0) draw();
  if (isWanted()) await pictures.show([scene], { width, scale }, draw);
}
