/** Where somebody writes, as far as it decides what they can do there. */
export interface ActPlace {
  place: 'body' | 'margin' | 'box';
  /** Text is selected. */
  selected: boolean;
  /** What can be used in a header or footer, also without a selection, and in a box. */
  inMargin: ReadonlySet<string>;
  withoutSelection: ReadonlySet<string>;
  inBox: ReadonlySet<string>;
  /** Why the others cannot. */
  reason?: string;
}

const ANYWHERE: ReadonlySet<string> = new Set(['undo', 'redo', 'track']);
const NOTHING: ReadonlySet<string> = new Set();

export function actPlace(place: ActPlace['place'], selected: boolean, reason?: string): ActPlace {
  return {
    place,
    selected,
    inMargin: ANYWHERE,
    withoutSelection: ANYWHERE,
    inBox: NOTHING,
    ...(reason !== undefined && { reason }),
  };
}

export function actAllowed(id: string, at?: ActPlace | null): boolean {
  if (!at || at.place === 'body') return true;
  if (at.place === 'box') return at.inBox.has(id);
  return at.inMargin.has(id) && (at.selected || at.withoutSelection.has(id));
}

interface Gated {
  id: string;
  disabled?: boolean;
  reason?: string;
}

interface GatedGroup {
  acts: readonly Gated[];
  menus?: readonly Gated[];
  rest?: Gated;
}

/** The group with all that cannot be used there turned off. */
export function gateActs<Group extends GatedGroup>(group: Group, at?: ActPlace | null): Group {
  const gate = <Entry extends Gated>(entry: Entry): Entry => {
    if (actAllowed(entry.id, at)) return entry;
    const reason = entry.reason ?? at?.reason;
    return { ...entry, disabled: true, ...(reason !== undefined && { reason }) };
  };
  return {
    ...group,
    acts: group.acts.map(gate),
    ...(group.menus && { menus: group.menus.map(gate) }),
    ...(group.rest && { rest: gate(group.rest) }),
  };
}
