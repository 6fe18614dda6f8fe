/** A name that says something to a person; null for an empty one and for what is only an id. */
export function labelOrNull(text: string): string | null {
  return text === '' || (/^[\w.:-]+$/.test(text) && /\d/.test(text)) ? null : text;
}

/** The text for a mail that could not be delivered, where there is more to say than that. */
export function mailRefusalKey(code: string): 'common.mailAddressSuppressed' | null {
  return code === 'address_suppressed' ? 'common.mailAddressSuppressed' : null;
}
