import type { DrawnSlides } from '../../../drawing/slidesInSight.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';

/** The slides of an open deck, as they are now. */
export const thumbnailsOf = (editor: PresentationEditor): DrawnSlides => ({
  lookOf(key) {
    const slide = editor.isDestroyed ? -1 : editor.slideIndexOfUid(key);
    return editor.slides.revisions()[slide];
  },
  async draw(canvas, key, width) {
    canvas.width = Math.round(width * Math.min(2, devicePixelRatio));
    canvas.height = Math.round(canvas.width * editor.aspect);
    const slide = editor.slideIndexOfUid(key);
    const draw = () => !editor.isDestroyed && editor.renderTo(canvas, slide);
    draw();
    await editor.bring(slide, canvas.width, draw);
  },
});
