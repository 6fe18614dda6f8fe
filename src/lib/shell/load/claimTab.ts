/** Everything that the client keeps in a tab has a name that begins so. */
const OURS = 'dovrane.';
const PERSON = `${OURS}person`;

/** What a tab keeps for its person, such as words not sent yet, goes when somebody else signs in. */
export function claimTab(userId: string): void {
  try {
    const before = sessionStorage.getItem(PERSON);
    if (before !== null && before !== userId) {
      for (const key of Object.keys(sessionStorage)) {
        if (key.startsWith(OURS)) sessionStorage.removeItem(key);
      }
    }
    sessionStorage.setItem(PERSON, userId);
  } catch {
    // Where storage is refused, nothing is kept.
  }
}
