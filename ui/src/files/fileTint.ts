import type { FileKind } from './fileKindOf.ts';

/** The colour of each file kind. */
export const fileTint: Readonly<Record<FileKind, string>> = {
  doc: 'var(--dv-artefact-document)',
  pdf: 'var(--dv-fichier-pdf)',
  sheet: 'var(--dv-artefact-calc)',
  slides: 'var(--dv-artefact-presentation)',
  html: 'var(--dv-artefact-html)',
  graphic: 'var(--dv-artefact-graphic)',
  image: 'var(--dv-fichier-image)',
  video: 'var(--dv-fichier-video)',
  audio: 'var(--dv-fichier-audio)',
  model3d: 'var(--dv-fichier-modele)',
  scene: 'var(--dv-fichier-modele)',
  code: 'var(--dv-fichier-code)',
  data: 'var(--dv-fichier-code)',
  archive: 'var(--dv-fichier-archive)',
  package: 'var(--dv-fichier-archive)',
  lesson: 'var(--dv-fichier-cours)',
  course: 'var(--dv-fichier-cours)',
  flow: 'var(--dv-artefact-flow)',
  unknown: 'var(--dv-fichier-inconnu)',
};
