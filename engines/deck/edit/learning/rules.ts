import type { LearningRecord } from '../../read/learningLayer.ts';

/** The member that carries the first argument of an action, where it is not its target. */
const ARGUMENTS: Readonly<Record<string, string>> = {
  setVar: 'name',
  varsToggle: 'name',
  varsReset: 'name',
  varsPush: 'name',
  varsRemove: 'name',
  goToSlide: 'index',
  goToSlideId: 'id',
  goToChapter: 'id',
  playSound: 'sound',
  openUrl: 'url',
};

const VALUES: Readonly<Record<string, string>> = {
  flashElement: 'color',
  shakeElement: 'intensity',
  burstParticles: 'color',
  openUrl: 'newTab',
};

/** What a rule does, as players read it. */
export function actionOf(kind: string, argument: string, value: string): LearningRecord {
  const name = ARGUMENTS[kind] ?? 'target';
  const first = name === 'index' ? Number(argument) || 0 : argument;
  return {
    kind,
    ...(argument !== '' && { [name]: first }),
    ...(value !== '' && { [VALUES[kind] ?? 'value']: value }),
  };
}

/** Such as "score ge 10"; undefined without one. */
export function conditionOf(text: string): LearningRecord | undefined {
  const [, name, cmp, value = ''] = /^\s*(\S+)\s+(eq|ne|lt|le|gt|ge)\s*(.*)$/s.exec(text) ?? [];
  return name === undefined ? undefined : { kind: 'var', name, cmp, value };
}
