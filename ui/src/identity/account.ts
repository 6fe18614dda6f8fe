/** The person who is signed in. */
export interface Account {
  name: string;
  initials: string;
  image?: string | undefined;
  email?: string | undefined;
}

export interface AccountTexts {
  /** Names the menu. */
  menu: string;
  language: string;
  signIn: string;
  signOut: string;
  /** Left out where the page around the menu asks the question. */
  signOutConfirm?: { title: string; text: string; cancel: string; confirm: string };
}

/** An address of mail before and after its last at sign, which goes with the domain. */
export function mailParts(email: string): [name: string, domain: string] {
  const at = email.lastIndexOf('@');
  return at === -1 ? [email, ''] : [email.slice(0, at), email.slice(at)];
}
