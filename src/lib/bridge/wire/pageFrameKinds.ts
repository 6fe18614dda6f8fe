import type { FrameMessage, StageMessage } from './pageFrame.ts';

/** Moves the page while something lies over it; previews of sites have the same. */
export const SCROLL_FORWARD_KIND = 'dovrane-page-scroll';

/** How the messages are called. */
export const PAGE_FRAME_MESSAGES = {
  ask: 'dovrane-capture-ask',
  element: 'dovrane-capture-element',
  zone: 'dovrane-capture-zone',
  locate: 'dovrane-capture-locate',
  reveal: 'dovrane-capture-reveal',
  pageChanged: 'dovrane-page-changed',
  pageScrolled: 'dovrane-page-scrolled',
  filesChanged: 'dovrane-page-files-changed',
  updateHeld: 'dovrane-page-update-held',
  scroll: SCROLL_FORWARD_KIND,
  shown: 'dovrane-frame-shown',
  liveStopped: 'dovrane-frame-live-stopped',
  outside: 'dovrane-page-outside',
  leads: 'dovrane-page-leads',
  picture: 'dovrane-page-picture',
  textEdit: 'dovrane-text-edit',
  textRefuse: 'dovrane-text-refuse',
  textFormat: 'dovrane-text-format',
  textBegan: 'dovrane-text-began',
  textTyped: 'dovrane-text-typed',
  textLeft: 'dovrane-text-left',
  textSelected: 'dovrane-text-selected',
} as const satisfies Record<string, FrameMessage['kind'] | StageMessage['kind']>;

/** More of an element's text is not compared with its source. */
export const LONGEST_ELEMENT_TEXT = 2000;
