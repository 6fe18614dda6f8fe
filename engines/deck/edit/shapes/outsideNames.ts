import { textIn } from '../../../lessons/kinds/members.ts';
import { picturesIn } from '../../../lessons/kinds/pictures.ts';
import { R } from '../../../office/names.ts';
import { filesBeside, isOutside, readReference } from '../../read/references.ts';
import { blocksNow } from '../now/learningNow.ts';
import type { DeckWriter } from '../writer.ts';

/** Only what was changed or laid out here can name files beside the deck. */
export function outsideNames(writer: DeckWriter): string[] {
  const { now, deck } = writer;
  const names = new Set<string>();
  const isLaidOut = filesBeside(deck.package, deck.presentationPart) !== undefined;
  for (const { key } of now.slides()) {
    for (const { attributes } of ((isLaidOut || now.isChanged(key)) && now.root(key)?.all()) ||
      []) {
      for (const { namespace, value } of attributes) {
        const target = namespace === R ? readReference(value)?.target : undefined;
        if (target !== undefined && isOutside(target)) names.add(target);
      }
    }
  }
  for (const block of blocksNow(writer)) {
    const [slide = ''] = textIn(block['link']).split('/');
    const pictures = now.indexOf(slide) < 0 ? [] : picturesIn(block['kind'], block);
    for (const name of pictures) if (isOutside(name)) names.add(name);
  }
  return [...names];
}
