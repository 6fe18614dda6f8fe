import { expect, it } from 'vitest';
import { SidebarState } from './sidebarState.svelte.ts';

const page = { narrow: false, inWorkshop: false, route: '/threads' };

function openOn(first: Partial<typeof page> = {}) {
  let situation = { ...page, ...first };
  const sidebar = new SidebarState(() => situation);
  return { sidebar, goTo: (next: Partial<typeof page>) => (situation = { ...page, ...next }) };
}

it('follows the page until the person chooses, then the person', () => {
  const { sidebar, goTo } = openOn();
  expect(sidebar.wideOpen).toBe(true);
  goTo({ route: '/settings/[[section]]' });
  expect(sidebar.wideOpen).toBe(false);
  sidebar.setOpen(true);
  expect(sidebar.wideOpen).toBe(true);
  sidebar.setOpen(false);
  goTo({ route: '/' });
  expect(sidebar.wideOpen).toBe(false);
});

it('begins folded in a workshop, where folding it says nothing of other pages', () => {
  const { sidebar, goTo } = openOn({ inWorkshop: true });
  expect(sidebar.wideOpen).toBe(false);
  sidebar.setOpen(true);
  sidebar.setOpen(false);
  goTo({});
  expect(sidebar.wideOpen).toBe(true);
});

it('is a drawer on a narrow screen alone', () => {
  const { sidebar, goTo } = openOn({ narrow: true });
  expect(sidebar.drawerOpen).toBe(false);
  sidebar.setOpen(true);
  expect(sidebar.drawerOpen).toBe(true);
  goTo({});
  expect([sidebar.drawerOpen, sidebar.wideOpen]).toEqual([false, true]);
});
