import type { OfficePackage } from '../../../office/officePackage.ts';

const PLAIN = 'application/vnd.openxmlformats-officedocument.presentationml.presentation.main+xml';

/** Templates, shows and decks with macros become plain ones: programs refuse them under the name of a `.pptx`. */
export function asPlainDeck(saved: OfficePackage, part: string): void {
  if (saved.contentType(part) !== PLAIN) {
    const bytes = saved.bytes(part);
    if (bytes) saved.put(part, bytes, PLAIN);
  }
  for (const { id, type, target } of saved.relationships(part)) {
    if (type !== 'vbaProject') continue;
    saved.unrelate(part, id);
    saved.drop(target);
  }
}
