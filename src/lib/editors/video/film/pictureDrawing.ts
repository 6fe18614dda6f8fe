import type { VideoSample } from 'mediabunny';
import type { Drawing } from '../drawing/drawOverlays.ts';

/**
 * Draws pictures of a film over a whole canvas. Where no graphics card draws, browsers keep half a gigabyte of
 * the frames that they drew; so it is their pixels that are drawn, if the browser hands them out.
 */
export function pictureDrawing(context: Drawing): (picture: VideoSample) => Promise<void> {
  const copy = new OffscreenCanvas(1, 1);
  const pixels = copy.getContext('2d', { willReadFrequently: true });
  let frame = new ImageData(1, 1);
  let canCopy = pixels !== null;

  async function copied(picture: VideoSample): Promise<boolean> {
    const { width, height } = picture.visibleRect;
    if (copy.width !== width || copy.height !== height) {
      [copy.width, copy.height] = [width, height];
      frame = new ImageData(width, height);
    }
    try {
      await picture.copyTo(frame.data, { format: 'RGBA' });
    } catch (failure) {
      console.info('[video-editor] frames are drawn as they are', failure);
      return false;
    }
    pixels?.putImageData(frame, 0, 0);
    return true;
  }

  return async (picture) => {
    const { width, height } = context.canvas;
    canCopy &&= await copied(picture);
    if (!canCopy || picture.flip) {
      picture.draw(context, 0, 0, width, height);
      return;
    }
    // Phones store what they record upright as lying pictures.
    const [across, down] = picture.rotation % 180 === 0 ? [width, height] : [height, width];
    context.save();
    context.translate(width / 2, height / 2);
    context.rotate((picture.rotation * Math.PI) / 180);
    context.drawImage(copy, -across / 2, -down / 2, across, down);
    context.restore();
  };
}
