/** Below this width, a slide is as wide as the window, and what it asks stands below it. */
export const FLOW_BREAKPOINT = 640;

export interface CanvasPlace {
  left: number;
  top: number;
  w: number;
  h: number;
  /** The pixels that are drawn. */
  width: number;
  height: number;
}

/** Where a slide stands in a window, as large as it can be. */
export function canvasPlace(
  viewport: { width: number; height: number; ratio?: number | undefined },
  aspect: number,
): CanvasPlace {
  const ratio = Math.min(3, Math.max(1, viewport.ratio || 1));
  const isTooHigh = viewport.width >= FLOW_BREAKPOINT && viewport.width * aspect > viewport.height;
  const width = isTooHigh ? viewport.height / aspect : viewport.width;
  const height = isTooHigh ? viewport.height : viewport.width * aspect;
  return {
    left: Math.round((viewport.width - width) / 2),
    top: Math.round((viewport.height - height) / 2),
    w: Math.round(width),
    h: Math.round(height),
    width: Math.round(width * ratio),
    height: Math.round(height * ratio),
  };
}
