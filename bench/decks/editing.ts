import { PresentationEditor } from '../../src/lib/editors/decks/editing/presentationEditor.ts';
import { deckOfShapes } from './manyShapes.ts';

globalThis.__DV_FONT_BASE = '';

const PIXELS = { width: 1280, height: 720 };

export async function open(slides: number, shapesOnEach: number) {
  const room = document.createElement('div');
  room.style.cssText = `width: ${PIXELS.width + 4}px; height: ${PIXELS.height + 4}px; overflow: auto`;
  const canvas = document.createElement('canvas');
  room.append(canvas);
  document.body.replaceChildren(room);
  const bytes = deckOfShapes(slides, shapesOnEach);
  const begun = performance.now();
  const editor = await PresentationEditor.open(canvas, { kind: 'pptx', bytes });
  /** Until it is painted. */
  const timeOf = (act: () => void): number => {
    const begun = performance.now();
    act();
    canvas.getContext('2d')?.getImageData(0, 0, 1, 1);
    return performance.now() - begun;
  };
  return { editor, timeOf, took: performance.now() - begun };
}

/** Milliseconds until the first slide is there. */
export async function opening(slides: number): Promise<number> {
  const { editor, took } = await open(slides, 40);
  editor.destroy();
  return took;
}

/** Of each letter, until it is seen. */
export async function letters(slides: number): Promise<number[]> {
  const { editor, timeOf } = await open(slides, 40);
  editor.writeIn(5);
  const press = (key: string) => window.dispatchEvent(new KeyboardEvent('keydown', { key }));
  const times = Array.from('What people write here', (key) => timeOf(() => press(key)));
  editor.destroy();
  return times;
}

/** Of each frame while a shape follows the pointer. */
export async function frames(shapesOnSlide: number): Promise<number[]> {
  const { editor, timeOf } = await open(1, shapesOnSlide);
  const { canvas } = editor;
  const point = (type: string, at: number) => {
    const place = { clientX: canvas.offsetLeft + at, clientY: canvas.offsetTop + at };
    const mouse = { pointerId: 1, pointerType: 'mouse', isPrimary: true, bubbles: true };
    canvas.dispatchEvent(new PointerEvent(type, { ...place, ...mouse }));
  };
  editor.selectShapes([0]);
  point('pointerdown', 30);
  const steps = Array.from({ length: 60 }, (_, step) => 34 + step * 5);
  const times = steps.map((at) => timeOf(() => point('pointermove', at)));
  if (!editor.uiState().isDragging) throw new Error('Nothing followed the pointer');
  point('pointerup', 400);
  editor.destroy();
  return times;
}
