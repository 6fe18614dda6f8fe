import type { Attachment } from 'svelte/attachments';

let playing: HTMLMediaElement | undefined;

/** For all that can be heard in a lesson: what starts to play pauses what plays. */
export const playsAlone: Attachment<HTMLMediaElement> = (element) => {
  const begin = () => {
    if (playing !== element) playing?.pause();
    playing = element;
  };
  element.addEventListener('play', begin);
  return () => {
    element.removeEventListener('play', begin);
    if (playing === element) playing = undefined;
  };
};
