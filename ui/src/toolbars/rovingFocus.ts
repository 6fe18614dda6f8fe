interface Options {
  /** Selects the members of the group. */
  select: string;
  /** Told of the member that a key has moved to. */
  onMove?: ((member: HTMLElement) => void) | undefined;
}

/**
 * Attaches to a group of controls and makes it one tab stop: left and right, or up and down in a vertical group, lead
 * round its members, Home and End to the ends. A text field keeps its keys, so Tab leads on from it to its neighbours.
 */
export function rovingFocus({ select, onMove }: Options) {
  return (group: HTMLElement): (() => void) => {
    let active: HTMLElement | undefined;
    let place = 0;

    function activate(member: HTMLElement | undefined, members: HTMLElement[]) {
      active = member;
      place = member ? members.indexOf(member) : 0;
      const reach = member?.matches(EDITABLE) ? 1 : 0;
      for (const [index, other] of members.entries()) {
        other.tabIndex = Math.abs(index - place) <= reach ? 0 : -1;
      }
    }

    function settle() {
      const members = membersOf(group, select);
      const next =
        members.find((member) => member.ariaSelected === 'true') ??
        members.find((member) => (active ? member === active : member.tabIndex === 0)) ??
        members[Math.min(place, members.length - 1)];
      activate(next, members);
    }

    function follow({ target }: FocusEvent) {
      const members = membersOf(group, select);
      const member = members.find((member) => member === target);
      if (member) activate(member, members);
    }

    function move(event: KeyboardEvent) {
      if (event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
      const members = membersOf(group, select);
      const from = members.findIndex((member) => member === event.target);
      if (from < 0 || members[from]?.matches(EDITABLE)) return;
      const member = members[destination(event.key, from, members.length, group.ariaOrientation)];
      if (!member) return;
      event.preventDefault();
      activate(member, members);
      member.focus();
      onMove?.(member);
    }

    group.dataset['roving'] = '';
    group.addEventListener('keydown', move);
    group.addEventListener('focusin', follow);
    const size = new ResizeObserver(settle);
    size.observe(group);
    const changes = new MutationObserver(settle);
    changes.observe(group, { subtree: true, childList: true, attributeFilter: WATCHED });
    settle();

    return () => {
      size.disconnect();
      changes.disconnect();
      group.removeEventListener('keydown', move);
      group.removeEventListener('focusin', follow);
      for (const member of membersOf(group, select)) member.tabIndex = 0;
      delete group.dataset['roving'];
    };
  };
}

/** What stands in one of these has keys of its own. */
const GROUP =
  '[data-roving], [role="radiogroup"], [role="listbox"], [role="menu"], [role="grid"], [popover], dialog';
const WITHOUT_TEXT = 'checkbox radio button submit reset image file color'
  .split(' ')
  .map((type) => `[type="${type}"]`);
const EDITABLE = `textarea, [contenteditable]:not([contenteditable="false"]), input:not(${WITHOUT_TEXT.join()})`;
const WATCHED = ['disabled', 'hidden', 'aria-selected', 'data-roving'];

/** Those that can take the focus now and belong to no group within this one. */
function membersOf(group: HTMLElement, select: string): HTMLElement[] {
  return [...group.querySelectorAll<HTMLElement>(select)].filter(
    (member) =>
      member.parentElement?.closest(GROUP) === group &&
      !member.matches(':disabled, [inert], [inert] *') &&
      member.checkVisibility({ visibilityProperty: true }),
  );
}

function destination(key: string, from: number, count: number, orientation: string | null): number {
  const upright = orientation === 'vertical';
  if (key === 'Home') return 0;
  if (key === 'End') return count - 1;
  if (key === (upright ? 'ArrowDown' : 'ArrowRight')) return (from + 1) % count;
  if (key === (upright ? 'ArrowUp' : 'ArrowLeft')) return (from - 1 + count) % count;
  return -1;
}
