import { R } from '../../../office/names.ts';
import { isOutside, readReference } from '../../read/references.ts';
import type { DeckWriter } from '../writer.ts';

/** Only what was changed here can name files beside the deck. */
export function outsideNames({ now }: DeckWriter): string[] {
  const names = new Set<string>();
  for (const { key } of now.slides()) {
    for (const { attributes } of (now.isChanged(key) && now.root(key)?.all()) || []) {
      for (const { namespace, value } of attributes) {
        const target = namespace === R ? readReference(value)?.target : undefined;
        if (target !== undefined && isOutside(target)) names.add(target);
      }
    }
  }
  return [...names];
}
