/** The colour families of objects; each reads in every scheme. */
export const HUES = [
  'bleu',
  'vert',
  'violet',
  'rose',
  'sarcelle',
  'ardoise',
  'ambre',
  'orange',
  'neutre',
  'systeme',
] as const;

export type Hue = (typeof HUES)[number];
type ArtefactHue = 'doc' | 'slides' | 'flow' | 'graphic' | 'html';

/** Classes: the full colour as a ground; its ink is `text-fond`. */
export const HUE_SOLID: Readonly<Record<Hue, string>> = {
  bleu: 'bg-hue-bleu',
  vert: 'bg-hue-vert',
  violet: 'bg-hue-violet',
  rose: 'bg-hue-rose',
  sarcelle: 'bg-hue-sarcelle',
  ardoise: 'bg-hue-ardoise',
  ambre: 'bg-hue-ambre',
  orange: 'bg-hue-orange',
  neutre: 'bg-hue-neutre',
  systeme: 'bg-hue-systeme',
};

/** Classes: a pale tint as a ground, on any surface. */
export const HUE_TINT: Readonly<Record<Hue, string>> = {
  bleu: 'bg-hue-bleu/14',
  vert: 'bg-hue-vert/14',
  violet: 'bg-hue-violet/14',
  rose: 'bg-hue-rose/14',
  sarcelle: 'bg-hue-sarcelle/14',
  ardoise: 'bg-hue-ardoise/14',
  ambre: 'bg-hue-ambre/14',
  orange: 'bg-hue-orange/14',
  neutre: 'bg-hue-neutre/14',
  systeme: 'bg-hue-systeme/14',
};

/** Classes: the ink that reads on the tint. */
export const HUE_INK: Readonly<Record<Hue, string>> = {
  bleu: 'text-hue-bleu',
  vert: 'text-hue-vert',
  violet: 'text-hue-violet',
  rose: 'text-hue-rose',
  sarcelle: 'text-hue-sarcelle',
  ardoise: 'text-hue-ardoise',
  ambre: 'text-hue-ambre',
  orange: 'text-hue-orange',
  neutre: 'text-hue-neutre',
  systeme: 'text-hue-systeme',
};

/** A colour value, for mixing and for dots; the artefact families answer too. */
export const HUE_COLOUR: Readonly<Record<Hue | ArtefactHue, string>> = {
  bleu: 'var(--dv-hue-bleu)',
  vert: 'var(--dv-hue-vert)',
  violet: 'var(--dv-hue-violet)',
  rose: 'var(--dv-hue-rose)',
  sarcelle: 'var(--dv-hue-sarcelle)',
  ardoise: 'var(--dv-hue-ardoise)',
  ambre: 'var(--dv-hue-ambre)',
  orange: 'var(--dv-hue-orange)',
  neutre: 'var(--dv-hue-neutre)',
  systeme: 'var(--dv-hue-systeme)',
  doc: 'var(--dv-artefact-document)',
  slides: 'var(--dv-artefact-presentation)',
  flow: 'var(--dv-artefact-flow)',
  graphic: 'var(--dv-artefact-graphic)',
  html: 'var(--dv-artefact-html)',
};
