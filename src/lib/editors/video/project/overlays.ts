import { newId, type OverlayKind, type VideoOverlay } from './project.ts';

/** What new overlays say, in the language of the person. */
export interface OverlayWords {
  text: string;
  question: string;
  choices: readonly string[];
  file: string;
  zone: string;
}

const LASTS = 5;
const PLACE = { x: 0.1, y: 0.1, w: 0.4, h: 0.15 };

/** A new overlay from this time on, within a film of this length. */
export function newOverlay(
  kind: OverlayKind,
  time: number,
  length: number,
  words: OverlayWords,
): VideoOverlay {
  const start = Math.max(0, time);
  const end = length > 0 ? Math.min(start + LASTS, length) : start + LASTS;
  const common = { id: newId('ov'), start, end, ...PLACE };
  switch (kind) {
    case 'text': {
      const look = { color: '#ffffff', background: '#0a0a0a', fontSize: 32 };
      return { ...common, kind, text: words.text, ...look };
    }
    case 'question': {
      const asked = { question: words.question, choices: [...words.choices], correctIndex: 0 };
      return { ...common, w: 0.5, h: 0.35, kind, ...asked, pauseUntilAnswered: true };
    }
    case 'file':
      return { ...common, w: 0.25, h: 0.08, kind, href: '', label: words.file };
    case 'zone':
      return { ...common, w: 0.3, h: 0.3, kind, label: words.zone, variant: 'outline' };
  }
}

const ASIDE = 0.04;

/** A copy at the playhead, a little aside, so that it does not cover its model. */
export function copyOfOverlay(
  overlay: VideoOverlay,
  playhead: number,
  length: number,
): VideoOverlay {
  const lasts = overlay.end - overlay.start;
  const start = Math.min(playhead, Math.max(0, length - lasts));
  const aside = (place: number) => Math.min(place + ASIDE, 0.92);
  const place = { x: aside(overlay.x), y: aside(overlay.y) };
  return { ...overlay, ...place, id: newId('ov'), start, end: start + lasts };
}
