import { listIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

/** What a block has of its own that holds one scene alone, taken away. */
export const LONE_SCENE: Stored = {
  scene: undefined,
  characterName: undefined,
  characterImage: undefined,
  choices: undefined,
};

/** A story as a list of scenes, also where the only one stands in the block itself. */
export function inScenes(props: Stored): Stored {
  const own = Object.keys(LONE_SCENE).filter((name) => props[name] !== undefined);
  if (listIn(props['scenes']).length > 0 || own.length === 0) return props;
  return {
    ...props,
    ...LONE_SCENE,
    scenes: [Object.fromEntries(own.map((name) => [name, props[name]]))],
  };
}

/** The first words, for lists of scenes. */
export function shortName(text: string): string {
  const [line = ''] = text.trim().split('\n');
  return line.length > 40 ? `${line.slice(0, 40).replace(/\s+\S*$/, '')} …` : line;
}
