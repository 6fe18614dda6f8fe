// The files of a lesson that is an artefact. What it shows lies beside it: the lesson names "media/a.png" for
// "current/media/a.png".

export const LESSON_FOLDER = 'current/';

export const LESSON_FILE = `${LESSON_FOLDER}flow.json`;

/** All that was ever written in it, for those who write it together. */
export const LESSON_RECORD = `${LESSON_FOLDER}flow.dvo`;
