/** One loading of a page. The old one stays in sight until the new one is there. */
export interface FrameGeneration {
  generation: string;
  ready: boolean;
}

type Frames = readonly FrameGeneration[];

export function begin(frames: Frames, generation: string): Frames {
  if (frames.some((frame) => frame.generation === generation)) return frames;
  return [...frames.filter(({ ready }) => ready).slice(-1), { generation, ready: false }];
}

/** It takes the place of those before it. One that nobody waits for any more changes nothing. */
export function arrive(frames: Frames, generation: string, wanted: string): Frames {
  if (generation !== wanted) return frames;
  return [{ generation, ready: true }];
}
