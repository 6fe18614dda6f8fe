// The files of a lesson that is an artefact. What it shows lies beside it: the lesson names "media/a.png" for
// "current/media/a.png".

export const LESSON_FOLDER = 'current/';

export const LESSON_FILE = `${LESSON_FOLDER}flow.json`;
