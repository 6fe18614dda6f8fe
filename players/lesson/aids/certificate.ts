import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';

/** Who stands for a certificate. */
export const issuerOf = ({ meta }: Lesson): string =>
  meta.certificate?.issuer ?? (meta.organization || meta.author || 'Dovrane');

/** A day in the words of the lesson's language. */
export function certificateDate(locale: string, at: Date): string {
  try {
    const words = { year: 'numeric', month: 'long', day: 'numeric' } as const;
    return at.toLocaleDateString(locale || 'en', words);
  } catch {
    // What a file calls its language may be none.
    return at.toISOString().slice(0, 10);
  }
}
