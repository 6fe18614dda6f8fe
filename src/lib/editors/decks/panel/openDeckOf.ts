import { slideName } from '@dovrane/engines/deck/edit/reading.ts';
import type { OpenDeck } from '#lib/artifacts/openDeck.svelte.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { PresentationEditor } from '../editing/presentationEditor.ts';

/** What agents are told of the deck that stands beside their conversation. */
export function openDeckOf(docId: string, editor: PresentationEditor): OpenDeck {
  const { core, scene, selectedShape = -1, current } = editor;
  const chosen = scene.shapes[selectedShape]?.id;
  return {
    artifactId: bareArtifactId(docId),
    get slides() {
      return editor.slides.keys.map((id) => ({
        id,
        title: slideName(core, id) || null,
        template: core.now.layoutOf(id) || null,
      }));
    },
    slideIndex: current,
    objectId: chosen ? String(chosen) : null,
  };
}
