/** The people whom somebody writes with. */
export const contactsHref = () => '/contacts';

/** A file of a mail, for the browser to keep. */
export const mailFileHref = ({ sha256, name }: { sha256: string; name: string }) =>
  `/v1/mail/attachments/${sha256}/${encodeURIComponent(name)}?download=1`;
