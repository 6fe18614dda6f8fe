import * as v from 'valibot';

const PHASES = ['searching', 'reading', 'drafting', 'verifying', 'building', 'declared'] as const;
const UNITS = ['sources', 'pages', 'words', 'slides', 'lines', 'tokens'] as const;
const LABEL = '[a-z\\d](?:[a-z\\d-]{0,61}[a-z\\d])?';

const wholeNumber = (least: number) => v.pipe(v.number(), v.integer(), v.minValue(least));

/** How far a skill has come. */
export const skillPhaseSchema = v.pipe(
  v.strictObject({
    phase: v.picklist(PHASES),
    /** Names the text of a phase that the skill declares itself. */
    phaseKey: v.optional(
      v.pipe(v.string(), v.maxLength(120), v.regex(/^skill\.phase\.[a-z\d_]+\.[a-z\d_]+$/)),
    ),
    done: v.optional(wholeNumber(0)),
    total: v.optional(wholeNumber(1)),
    unit: v.optional(v.picklist(UNITS)),
    tokens: v.optional(wholeNumber(0)),
    host: v.optional(
      v.pipe(v.string(), v.maxLength(253), v.regex(new RegExp(`^${LABEL}(?:\\.${LABEL})*$`))),
    ),
  }),
  v.rawCheck(({ dataset, addIssue }) => {
    if (!dataset.typed) return;
    const input = dataset.value;
    const { phase, phaseKey, done, total, unit } = input;
    const refuse = (key: 'phaseKey' | 'done' | 'unit', message: string) =>
      addIssue({
        message,
        path: [{ type: 'object', origin: 'value', input, key, value: input[key] }],
      });
    if (phase === 'declared' && phaseKey === undefined) {
      refuse('phaseKey', 'a declared phase carries the key of its label');
    }
    if (phase !== 'declared' && phaseKey !== undefined) {
      const why = 'is named by the vocabulary; a key would be a second name';
      refuse('phaseKey', `phase "${phase}" ${why}`);
    }
    if (done !== undefined && total !== undefined && done > total) {
      refuse('done', 'done is past total');
    }
    if (done !== undefined && unit === undefined) refuse('unit', 'a count says what it counts');
  }),
);

export type SkillPhase = v.InferOutput<typeof skillPhaseSchema>;
