import { renderInline } from '../../text/renderInline.ts';

/** What a text says, without its marks: for lists to choose from, and for what is read aloud. */
export const plainText = (text: string): string =>
  new DOMParser().parseFromString(renderInline(text.replaceAll('\n', ' ')), 'text/html').body
    .textContent;
