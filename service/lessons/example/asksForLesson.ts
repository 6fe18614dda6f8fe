import type { Request } from '../../area/scenario.ts';
import { asksForNewWork, capitalised } from '../../runs/request.ts';

// All in plain letters.

const LESSON =
  /(?<!\p{L})(lessons?|lecons?|lektion(en)?|lezion[ei]|leccion(es)?|lic(ao|oes)|lernmodul)(?!\p{L})/u;

/** To be gone through alone, on a screen. */
const TO_PLAY =
  /(?<!\p{L})(intera[ck]ti\p{L}+|interatti\p{L}+|interativ\p{L}+|online|en ligne|e-?learning|lernmodul|dvf|self-study|selbststudium)(?!\p{L})/u;

const MAKES =
  /(?<!\p{L})(writ|mak|creat|build|generat|schreib|erstell|mach|bau|ecri|redig|fai[st]|cre[ez]|scriv|crea|fammi|escri|haz|faz|faca|cria)\p{L}*/u;

/** Whoever teaches a class wants a plan for it. */
const FOR_CLASS =
  /(?<!\p{L})(plan(s|n?en|o)?|ablauf|deroule|class(es|e)?|klassen?|turma|pupils?|students?|eleves?|schuler\p{L}*|alun[no]\p{L}*|alumn\p{L}+|worksheets?|arbeitsbl\p{L}+|fiches?|sched[ae]|hojas?|fichas?|minut\p{L}+|years?|ans|jahr\p{L}*|anni|anos)(?!\p{L})/u;

/** Whether somebody wants a lesson that people play, and not one that is held. */
export const asksForLesson = (request: Request): boolean =>
  asksForNewWork(request) &&
  LESSON.test(request.plain) &&
  (TO_PLAY.test(request.plain) || (MAKES.test(request.plain) && !FOR_CLASS.test(request.plain)));

/** "the tides" of "the tides as an interactive lesson", and of "the tides as .dvf". */
const BEFORE =
  /^(.*?[^\s,])[\s,]+(?:(?:also|auch|aussi|anche|también|também) )?(?:as|als|en|em|in|come|como|comme)(?:\s\p{L}+){0,3}? (?:\.?dvf|lesson|leçon|lektion|lezione|lección|lição)(?!\p{L}).*$/iu;

/** "… with narration", which belongs to no subject. */
const TO_HEAR =
  /[\s,]+(?:(?:and|et|und|e|y) )?(?:(?:read|narrated) (?:aloud|out)|with (?:a )?(?:narration|voice)|avec (?:une )?(?:narration|voix)|lue à (?:voix haute|haute voix)|zum (?:An)?hören|mit Ton|vorgelesen|con (?:una )?(?:voce|narrazione|voz|narración)|letta ad alta voce|leída en voz alta|com (?:uma )?(?:voz|narração)|lida em voz alta)(?!\p{L})/iu;

export const asksToHear = ({ text }: Request): boolean => TO_HEAR.test(text);

/** ", and a .dvf file": what it is to become says nothing of what it is about. */
const AND_FILE = /[\s,]+(?:and|et|und|ed?|y)(?:\s\p{L}+){0,3} \.?dvf(?!\p{L}).*$/iu;

/** What it is to be about; undefined when nobody has said so. */
export function subjectOfLesson({ plain, locale, ...request }: Request): string | undefined {
  const [subject = '', topic] = [request.subject, request.topic].map((one) =>
    one.replace(TO_HEAR, ''),
  );
  const about = BEFORE.exec(subject)?.[1];
  if (!about && subject === topic && LESSON.test(plain)) return undefined;
  return capitalised(about ?? subject.replace(AND_FILE, ''), locale);
}

/** Our own kind of file, for those who ask for it. */
export const asksForPackage = (plain: string): boolean => /(?<!\p{L})dvf(?!\p{L})/u.test(plain);
