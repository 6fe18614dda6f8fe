import type { LearningRecord } from '../../read/learningLayer.ts';

// Whole structures come as one text: fields stand between U+001F, records between U+001E, options between U+001D, and the
// parts of an option between U+001C.
const FIELD = '\u001f';
const RECORD = '\u001e';
const OPTION = '\u001d';
const PART = '\u001c';

const flag = (text: string | undefined) => text === '1';
const count = (text: string | undefined) => Number(text) || 0;
const partsOf = (text: string | undefined, sign: string) => (text ? text.split(sign) : []);

export function quiz(record: string): LearningRecord {
  const [header = '', ...questions] = record.split(RECORD);
  const [title = '', instruction = '', role = '', ...rest] = header.split(FIELD);
  const [poolSize, shuffleQuestions, shuffleOptions, maxAttempts, passingScore, ...last] = rest;
  const [timePerQuestion, feedbackPass = '', feedbackFail = ''] = last;
  return {
    title,
    instruction,
    role,
    poolSize: count(poolSize),
    shuffleQuestions: flag(shuffleQuestions),
    shuffleOptions: flag(shuffleOptions),
    maxAttempts: count(maxAttempts),
    passingScore: count(passingScore),
    timePerQuestion: count(timePerQuestion),
    feedbackPass,
    feedbackFail,
    questions: questions.map((text) => {
      const [id = '', question = '', multiple, points, options] = text.split(FIELD);
      return {
        id,
        question,
        multiple: flag(multiple),
        points: count(points),
        options: partsOf(options, OPTION).map((option) => {
          const [text = '', correct, feedback = ''] = option.split(PART);
          return { text, correct: flag(correct), feedback };
        }),
      };
    }),
  };
}

export function scenario(record: string): LearningRecord {
  const [scored, ...scenes] = record.split(RECORD);
  return {
    scored: flag(scored),
    scenes: scenes.map((text) => {
      const [id = '', scene = '', characterName = '', characterImage = '', choices] =
        text.split(FIELD);
      return {
        id,
        scene,
        characterName,
        characterImage,
        choices: partsOf(choices, OPTION).map((choice) => {
          const [text = '', feedback = '', correct, points, nextSceneId = ''] = choice.split(PART);
          return { text, feedback, correct: flag(correct), points: count(points), nextSceneId };
        }),
      };
    }),
  };
}

export const likert = (statements: string): LearningRecord[] =>
  partsOf(statements, RECORD).map((statement) => {
    const [id = '', text = '', value = '', feedback = ''] = statement.split(FIELD);
    return { id, text, ...(value !== '' && { correctValue: count(value) }), feedback };
  });

/** Places and answers are two lists of the same length. */
export function imageHotspot(spots: string): LearningRecord {
  const read = partsOf(spots, RECORD).map((spot) => {
    const [x, y, radius, correct, feedback = ''] = spot.split(FIELD);
    const place = { x: count(x), y: count(y), radius: count(radius) };
    return { place, option: { correct: flag(correct), feedback } };
  });
  return { spots: read.map(({ place }) => place), options: read.map(({ option }) => option) };
}
