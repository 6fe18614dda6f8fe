/*
 * Picks short animations at random and plays them one after another as timed changes of sprite.
 * The draw is made from a list in which a phase repeats the scenes it favours, and the scene just
 * played is taken out. All timers of a scene are set at once, and the last of them starts the next
 * scene. Stopping therefore has to clear the timers of the current scene, end a whirl and put the
 * mascot back at rest.
 */
import type { SpriteName } from './sprites.ts';

/** What an agent is doing; the mascot leans to scenes that go with it. */
export type AgentPhase = 'searching' | 'reading' | 'drafting' | 'verifying' | 'building';

type Frame = readonly [sprite: SpriteName, duration: number];

const WRITES: readonly Frame[] = [
  ['puce-ecrit-1', 350],
  ['puce-ecrit-2', 350],
  ['puce-ecrit-3', 350],
  ['puce-ecrit-4', 700],
];

const SCENES = {
  regarde: [
    ['puce-repos', 500],
    ['puce-gauche', 700],
    ['puce-repos', 300],
    ['puce-droite', 700],
    ['puce-repos', 500],
  ],
  cligne: [
    ['puce-repos', 900],
    ['puce-cligne', 140],
    ['puce-repos', 250],
    ['puce-cligne', 140],
    ['puce-repos', 900],
  ],
  saute: [
    ['puce-repos', 400],
    ['puce-saut', 180],
    ['puce-atterrit', 160],
    ['puce-repos', 180],
    ['puce-saut', 180],
    ['puce-atterrit', 160],
    ['puce-repos', 600],
  ],
  ecrit: [...WRITES, ['puce-repos', 300], ...WRITES, ['puce-repos', 400]],
  reflechit: [
    ['puce-repos', 300],
    ['puce-pense-1', 500],
    ['puce-pense-2', 500],
    ['puce-pense-3', 900],
    ['puce-cligne', 140],
    ['puce-repos', 500],
  ],
  etire: [
    ['puce-repos', 400],
    ['puce-etire', 900],
    ['puce-repos', 700],
  ],
  salue: [
    ['puce-salue-1', 280],
    ['puce-salue-2', 280],
    ['puce-salue-1', 280],
    ['puce-salue-2', 280],
    ['puce-repos', 600],
  ],
  tourbillon: [['puce-repos', 1600]],
} as const satisfies Record<string, readonly Frame[]>;

export type SceneName = keyof typeof SCENES;

const ALL: readonly SceneName[] = [
  'regarde',
  'cligne',
  'saute',
  'ecrit',
  'reflechit',
  'etire',
  'salue',
  'tourbillon',
];

/**
 * Each mention is one more lot beside the one from `ALL`: while drafting, ecrit has 4 of 11 lots,
 * unless it was just played.
 */
const LEANINGS: Record<AgentPhase, readonly SceneName[]> = {
  searching: ['regarde', 'regarde', 'cligne'],
  reading: ['regarde', 'cligne'],
  drafting: ['ecrit', 'ecrit', 'ecrit'],
  verifying: ['reflechit', 'reflechit', 'cligne'],
  building: ['ecrit', 'etire'],
};

/** The next scene, never the same twice in a row. `random` is at least 0 and below 1. */
export function drawScene(
  random: number,
  phase?: AgentPhase | undefined,
  previous?: SceneName | undefined,
): SceneName {
  // The filter takes out the extra lots too: while drafting, ecrit after ecrit leaves 7 of 11.
  const hat = [...ALL, ...(phase ? LEANINGS[phase] : [])].filter((scene) => scene !== previous);
  // The cap keeps a `random` of exactly 1 within the list.
  return hat[Math.min(hat.length - 1, Math.floor(random * hat.length))] ?? 'cligne';
}

interface Stage {
  show: (sprite: SpriteName) => void;
  /** Starts the whirl and returns what ends it. */
  whirl: () => () => void;
  /** Asked anew for each scene. */
  phase: () => AgentPhase | undefined;
}

/** Plays scene after scene until the returned function is called. */
export function playScenes({ show, whirl, phase }: Stage): () => void {
  let pending: ReturnType<typeof setTimeout>[] = [];
  let endWhirl: (() => void) | undefined;
  let scene: SceneName | undefined;

  function play() {
    scene = drawScene(Math.random(), phase(), scene);
    // tourbillon has a single resting frame of 1600 ms; the movement is left to `whirl`.
    endWhirl = scene === 'tourbillon' ? whirl() : undefined;
    let at = 0;
    // The timers of the scene before have all fired, since the one that calls `play` is the last
    // of them.
    pending = [];
    for (const [sprite, duration] of SCENES[scene]) {
      // `at` counts from the start of the scene: etire shows its frames at 0, 400 and 1300 ms.
      pending.push(setTimeout(() => show(sprite), at));
      at += duration;
    }
    pending.push(setTimeout(play, at + 600 + Math.round(Math.random() * 900)));
  }

  show('puce-repos');
  pending.push(setTimeout(play, Math.round(Math.random() * 800)));
  return () => {
    // `pending` is read on stopping, not when this function is made, so it holds the timers of the
    // scene then playing.
    for (const step of pending) clearTimeout(step);
    endWhirl?.();
    show('puce-repos');
  };
}
