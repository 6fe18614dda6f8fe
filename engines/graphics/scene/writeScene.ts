import { SCENE_VERSION, type DvgScene, type EditedScene } from './scene.ts';

/** As its file has it, together with whatever a read had put aside. */
export function writeDvgScene({ shapes, guides, width, height, carry }: EditedScene): DvgScene {
  const { artboards, attribution, generated, kept } = carry;
  const allGuides = [...guides, ...kept.guides];
  const allBoards = [...artboards, ...kept.artboards];
  const known = {
    schemaVersion: SCENE_VERSION,
    width,
    height,
    shapes,
    ...(allGuides.length > 0 && { guides: allGuides }),
    ...(allBoards.length > 0 && { artboards: allBoards }),
    ...(attribution && { attribution }),
    ...(generated && { generated }),
  };
  const others = Object.entries(kept.fields).filter(([name]) => !Object.hasOwn(known, name));
  // What could not be read passes as it came.
  return { ...known, ...Object.fromEntries(others) } as DvgScene;
}

export const sceneText = (scene: EditedScene) => JSON.stringify(writeDvgScene(scene), undefined, 2);
