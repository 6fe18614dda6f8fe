import { withoutSigns } from '@dovrane/engines/deck/edit/learning/packed.ts';
import {
  readBlock,
  type BlockRecord,
  type InteractiveKind,
} from '@dovrane/engines/lessons/kinds/blockKinds.ts';

// What others hand in for a block, loose as it may be, as the deck keeps it.

/** The items of lists carry a name of their own where a deck knows them already. */
type Loose<Value> = Value extends readonly (infer Item)[]
  ? readonly Loose<Item>[]
  : Value extends object
    ? { readonly [Name in keyof Value]?: Loose<Value[Name]> | null | undefined }
    : Value | string | number | boolean;
type Settings<Kind extends InteractiveKind> = Loose<BlockRecord<Kind>>;

export type QuizSettings = Settings<'quiz'>;
export type ScenarioSettings = Settings<'scenario'>;
export type DropZoneSettings = Settings<'dropZone'>;
export type LikertStatements = Settings<'likert'>['statements'];
export type Spot = Loose<{
  x: number;
  y: number;
  radius: number;
  correct: boolean;
  feedback: string;
}>;

const read = <Kind extends InteractiveKind>(kind: Kind, settings: unknown) =>
  readBlock(
    kind,
    JSON.parse(JSON.stringify(settings ?? {}), (_, value: unknown) =>
      typeof value === 'string' ? withoutSigns(value) : value,
    ),
  );

const atLeast0 = (value: number) => Math.max(0, Math.round(value));
const within1000 = (value: number) => Math.min(1000, atLeast0(value));

export function quizOf(settings: QuizSettings) {
  const quiz = read('quiz', settings);
  return {
    ...quiz,
    poolSize: atLeast0(quiz.poolSize),
    maxAttempts: atLeast0(quiz.maxAttempts),
    passingScore: atLeast0(quiz.passingScore),
    timePerQuestion: atLeast0(quiz.timePerQuestion),
  };
}

export function scenarioOf(settings: ScenarioSettings) {
  const { scored, scenes } = read('scenario', settings);
  const earned = <Choice extends { points: number }>(choice: Choice) => ({
    ...choice,
    points: atLeast0(choice.points),
  });
  return {
    scored,
    scenes: scenes.map((scene) => ({ ...scene, choices: scene.choices.map(earned) })),
  };
}

export function likertOf(settings: Settings<'likert'>) {
  const likert = read('likert', settings);
  return {
    ...likert,
    scaleMin: Math.round(likert.scaleMin),
    scaleMax: Math.round(likert.scaleMax),
    statements: likert.statements.map((statement, at) => {
      const value = settings.statements?.[at]?.correctValue ?? Number.NaN;
      const expected = Math.round(Number(value));
      return { ...statement, correctValue: Number.isNaN(expected) ? '' : `${expected}` };
    }),
  };
}

export function imageHotspotOf({
  spots,
  ...settings
}: Omit<Settings<'imageHotspot'>, 'spots' | 'options'> & { spots: readonly Spot[] }) {
  const asked = read('imageHotspot', { ...settings, spots, options: spots });
  return {
    ...asked,
    points: atLeast0(asked.points),
    sampleN: atLeast0(asked.sampleN),
    spots: asked.spots.map(({ x, y, radius }) => ({
      x: within1000(x),
      y: within1000(y),
      radius: within1000(radius),
    })),
    options: asked.options.map(({ correct, feedback }) => ({
      correct,
      feedback: feedback.replace(/[\r\n]+/g, ' ').trim(),
    })),
  };
}

export function dropZoneOf(settings: DropZoneSettings) {
  const zone = read('dropZone', settings);
  return {
    ...zone,
    acceptPayloads: zone.acceptPayloads.filter((payload) => payload !== ''),
    borderRadius: atLeast0(zone.borderRadius),
  };
}
