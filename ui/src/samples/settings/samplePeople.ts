import { foldDiacritics } from '../../text/foldDiacritics.ts';
import { TEACHERS } from '../documents/sampleDocuments.ts';

export type Role = 'teacher' | 'office' | 'invited';

export interface Person {
  name: string;
  email: string;
  role: Role;
  /** ISO 8601. */
  since: string;
}

const OFFICE = ['Jonas Widmer', 'Priya Raman', 'Hélène Fournier'];

export const samplePeople = (): Person[] => [
  ...TEACHERS.map((name, at) => person(name, 'teacher', `2024-0${at + 1}-12`)),
  ...OFFICE.map((name, at) => person(name, 'office', `2023-0${at + 4}-01`)),
];

function person(name: string, role: Role, since: string): Person {
  const email = `${foldDiacritics(name).split(' ')[0]}@harbour.example`;
  return { name, email, role, since };
}
