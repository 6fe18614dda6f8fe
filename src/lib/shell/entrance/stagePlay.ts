import type { SpriteName } from '@dovrane/ui/mascot/sprites.ts';
import { MADE, makingPicture, type MadeName, type Picture } from './stagePictures.ts';

interface Frame {
  picture: Picture;
  /** In milliseconds. */
  lasts: number;
}

const WRITING: readonly SpriteName[] = ['puce-ecrit-1', 'puce-ecrit-2', 'puce-ecrit-3'];
const REST: readonly (readonly [SpriteName, number])[] = [
  ['puce-salue-1', 260],
  ['puce-salue-2', 260],
  ['puce-salue-1', 260],
  ['puce-salue-2', 260],
  ['puce-repos', 1500],
  ['puce-cligne', 140],
  ['puce-droite', 1300],
  ['puce-repos', 500],
];

/** The mascot writes one thing after another, row by row, and looks at each. */
export function playStage(show: (picture: Picture) => void): () => void {
  const frames = Object.keys(MADE).flatMap((name) => framesOf(name as MadeName));
  let at = 0;
  let timer: ReturnType<typeof setTimeout>;
  const next = () => {
    const frame = frames[at % frames.length];
    at += 1;
    if (!frame) return;
    show(frame.picture);
    timer = setTimeout(next, frame.lasts);
  };
  next();
  return () => clearTimeout(timer);
}

function framesOf(made: MadeName): Frame[] {
  const writing = MADE[made].map((_, row) => ({
    picture: makingPicture(WRITING[row % WRITING.length] ?? 'puce-repos', made, row + 1),
    lasts: 150,
  }));
  const resting = REST.map(([pose, lasts]) => ({ picture: makingPicture(pose, made), lasts }));
  return [{ picture: makingPicture('puce-repos', made, 0), lasts: 700 }, ...writing, ...resting];
}
