import type { Changes } from '../../../changes/changes.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import type { DesignLook, DesignRecord } from '../records.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { ROOT, type Now } from '../held/heldDeck.ts';
import { applyDesign, designOf } from '../looks/design.ts';

/** The property of the deck with the design that somebody chose. */
export const DESIGN = 'design';

export interface ChosenDesign {
  id: string;
  palette: string;
  look: DesignLook;
}

export function designNow(changes: Changes<Now>): ChosenDesign | undefined {
  const chosen = changes.get(ROOT)[DESIGN];
  return typeof chosen === 'string' ? JSON.parse(chosen) : undefined;
}

const mastersOf = (file: OfficePackage, presentation: string) =>
  file
    .relationships(presentation)
    .flatMap(({ type, target }) => (type === 'slideMaster' ? [target] : []));

/** Gives all masters of a deck these colours and fonts. */
export function layDesign(file: OfficePackage, presentation: string, look: DesignLook): void {
  for (const part of mastersOf(file, presentation)) {
    const master = file.xml(part);
    const theme = file.xml(file.related('theme', part) ?? '');
    if (master && theme) applyDesign(theme, master, look);
  }
}

/** What the deck's masters look like. They have the names of their parts. */
export const designsIn = ({ package: file, presentationPart }: DeckFile): DesignRecord[] =>
  mastersOf(file, presentationPart).flatMap((part) => {
    const master = readable(file, part);
    const theme = readable(file, file.related('theme', part));
    if (!master || !theme) return [];
    return [{ id: part, name: theme.get('name') ?? '', ...designOf(theme, master) }];
  });
