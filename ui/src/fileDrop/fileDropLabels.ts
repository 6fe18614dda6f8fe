import type { SizeUnits } from './files.ts';

export interface FileDropLabels {
  /** On the face that opens the file chooser. */
  choose: string;
  /** Invites to drop files. */
  drop: string;
  refusedType: (file: string) => string;
  refusedSize: (file: string, max: string) => string;
  /** Names the act that takes a file out again. */
  remove: (file: string) => string;
  units: SizeUnits;
}

/** The translator of the application, as far as it is needed here. */
interface Translate {
  (key: 'fileDrop.remove', params: { file: string }): string;
  (key: 'fileDrop.refusedSize', params: { file: string; max: string }): string;
  (key: `fileDrop.unit${'Byte' | 'Ko' | 'Mo' | 'Go'}`): string;
}

/** Completes the labels that a page writes itself with those that all file fields share. */
export function fileDropLabels(
  t: Translate,
  labels: Pick<FileDropLabels, 'choose' | 'drop' | 'refusedType'>,
): FileDropLabels {
  return {
    ...labels,
    remove: (file) => t('fileDrop.remove', { file }),
    refusedSize: (file, max) => t('fileDrop.refusedSize', { file, max }),
    units: [
      t('fileDrop.unitByte'),
      t('fileDrop.unitKo'),
      t('fileDrop.unitMo'),
      t('fileDrop.unitGo'),
    ],
  };
}
