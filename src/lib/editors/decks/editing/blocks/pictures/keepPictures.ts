import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { setNotes } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { picturesIn, withPictures } from '@dovrane/engines/lessons/kinds/pictures.ts';
import { keepPicture } from '../../acts/addFiles.ts';
import { recordCredit } from '../../pictures/recordCredit.ts';
import type { PresentationEditor } from '../../presentationEditor.ts';
import type { EditorTranslator } from '../../texts/editorTexts.ts';
import type { EditRecord } from '../editRecords.ts';
import type { ImagePicker } from './imagePicker.svelte.ts';
import { pictureAddress } from './pictureAddress.ts';

/**
 * Makes files of the deck of all pictures that a card holds itself, or that lie on the web: others get a short name, and
 * learners ask no other host. False when one that was chosen here could not be kept.
 */
export async function keepPictures(
  editor: PresentationEditor,
  card: { edit: EditRecord },
): Promise<boolean> {
  const tried = new Map<string, string>();
  const open = () =>
    picturesIn(card.edit.kind, card.edit).filter(
      (picture) => /^(data:image\/|https?:)/i.test(picture) && !tried.has(picture),
    );
  // Somebody may choose another one meanwhile.
  for (let [picture] = open(); picture !== undefined; [picture] = open()) {
    const name = await kept(editor, picture);
    // One of the web that is gone stays an address, or nobody could change the words beside it.
    if (name === undefined && picture.startsWith('data:')) return false;
    tried.set(picture, name ?? picture);
  }
  if (tried.size > 0) {
    const { edit } = card;
    card.edit = withPictures(edit.kind, edit, (picture) => tried.get(picture) ?? picture);
  }
  return true;
}

async function kept(editor: PresentationEditor, picture: string): Promise<string | undefined> {
  const address = await pictureAddress(editor, picture);
  if (!address) return undefined;
  const file = await (await fetch(address)).blob();
  return keepPicture(editor, new File([file], `picture.${endingOf(file)}`, { type: file.type }));
}

const endingOf = ({ type }: Blob) => /^image\/(\w+)/.exec(type)?.[1]?.replace('jpeg', 'jpg') ?? '';

/** Names in the notes of the slide who made the pictures that a card holds. Ask before they are kept. */
export function creditsOf({ edit }: { edit: EditRecord }, pictures: ImagePicker) {
  const hits = picturesIn(edit.kind, edit).flatMap((picture) => pictures.creditOf(picture) ?? []);
  return (t: EditorTranslator) => (core: OpenDeck, slide: number) => {
    const page = {
      notes: () => core.now.notes(keyAt(core, slide) ?? ''),
      setNotes: (text: string) => setNotes(core, slide, text),
    };
    for (const hit of hits) recordCredit(page, t, hit);
  };
}
