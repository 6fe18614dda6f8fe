/** How a picture lies on its stage: enlarged by `scale` and moved from the middle by `x` and `y`. */
export interface View {
  readonly scale: number;
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** All of the picture, in the middle; a small one is not enlarged. */
export function fitted(box: Size, picture: Size | undefined): View {
  const known = picture && picture.width > 0 && picture.height > 0 && box.width > 0;
  const scale = known ? Math.min(1, box.width / picture.width, box.height / picture.height) : 1;
  return { scale: clamp(scale), x: 0, y: 0 };
}

/** Enlarged by a factor; what lies under the point, counted from the middle of the stage, stays there. */
export function zoomed(view: View, factor: number, point: Point = { x: 0, y: 0 }): View {
  const scale = clamp(view.scale * factor);
  if (scale === view.scale) return view;
  const ratio = scale / view.scale;
  return {
    scale,
    x: point.x - (point.x - view.x) * ratio,
    y: point.y - (point.y - view.y) * ratio,
  };
}

export function moved(view: View, { x, y }: Point): View {
  return { ...view, x: view.x + x, y: view.y + y };
}

const clamp = (scale: number) => Math.min(8, Math.max(0.1, scale));
