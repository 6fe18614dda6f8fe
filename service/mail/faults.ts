import type { MailboxFault, MailboxTest } from '#lib/mail/records.ts';
import type { Words } from '../area/scenario.ts';
import { words } from '../area/words.ts';
import { newImapConnection, openSmtpConnection, type Access } from './access.ts';

/** Signs in at both halves of a mailbox and says what is wrong with each. */
export async function testMailbox(imap: Access, smtp: Access): Promise<MailboxTest> {
  const [imapFault, smtpFault] = await Promise.all([
    faultIn(() => newImapConnection(imap, { verifyOnly: true }).connect()),
    faultIn(async () => (await openSmtpConnection(smtp)).quit()),
  ]);
  return { imap: imapFault, smtp: smtpFault };
}

async function faultIn(attempt: () => Promise<void>): Promise<MailboxFault | null> {
  try {
    await attempt();
    return null;
  } catch (error) {
    return faultOf(error);
  }
}

const CODES: readonly [MailboxFault, RegExp][] = [
  ['password', /^(EAUTH|ENOAUTH)$/],
  ['certificate', /CERT|SELF_SIGNED|UNABLE_TO_(GET|VERIFY)/],
  ['encryption', /^(ETLS|EPROTO|GREETING_TIMEOUT|UPGRADE_TIMEOUT)$|SSL|TLS/],
  ['name', /^(ENOTFOUND|EAI_\w+|EDNS)$/],
  ['port', /^(ECONNREFUSED|EHOSTUNREACH|ENETUNREACH|E?TIMEDOUT|ETIMEOUT|CONNECT_TIMEOUT)$/],
];

/** Both libraries say by their own codes what went wrong, and by those of the network. */
export function faultOf(error: unknown): MailboxFault {
  const told: Record<string, unknown> = Object(error);
  if (told['authenticationFailed'] === true) return 'password';
  const codes = [told['originalCode'], told['timeoutType'], told['code']].map(String);
  for (const code of codes) {
    const known = CODES.find(([, pattern]) => pattern.test(code));
    if (known) return known[0];
  }
  return told['tlsFailed'] === true ? 'encryption' : 'other';
}

/** What the list of mailboxes says of one that cannot be read. */
export const faultWords: Readonly<Record<MailboxFault, Words>> = {
  name: words(
    'Aucun serveur de messagerie ne porte ce nom.',
    'There is no mail server of this name.',
    'Es gibt keinen Mailserver mit diesem Namen.',
    'Non esiste un server di posta con questo nome.',
    'No hay ningún servidor de correo con este nombre.',
    'Não existe nenhum servidor de correio com este nome.',
  ),
  port: words(
    'Le serveur de messagerie ne répond pas.',
    'The mail server does not answer.',
    'Der Mailserver antwortet nicht.',
    'Il server di posta non risponde.',
    'El servidor de correo no responde.',
    'O servidor de correio não responde.',
  ),
  encryption: words(
    'Aucune connexion chiffrée avec le serveur de messagerie n’est possible.',
    'There is no encrypted connection to the mail server.',
    'Mit dem Mailserver kommt keine verschlüsselte Verbindung zustande.',
    'Non è possibile una connessione cifrata con il server di posta.',
    'No es posible una conexión cifrada con el servidor de correo.',
    'Não é possível uma ligação cifrada ao servidor de correio.',
  ),
  certificate: words(
    'Le certificat du serveur de messagerie n’est pas valable.',
    'The certificate of the mail server is not valid.',
    'Das Zertifikat des Mailservers ist nicht gültig.',
    'Il certificato del server di posta non è valido.',
    'El certificado del servidor de correo no es válido.',
    'O certificado do servidor de correio não é válido.',
  ),
  password: words(
    'Le serveur de messagerie refuse le mot de passe.',
    'The mail server refuses the password.',
    'Der Mailserver lehnt das Passwort ab.',
    'Il server di posta rifiuta la password.',
    'El servidor de correo rechaza la contraseña.',
    'O servidor de correio recusa a palavra-passe.',
  ),
  other: words(
    'La boîte aux lettres n’a pas pu être lue.',
    'The mailbox could not be read.',
    'Das Postfach liess sich nicht lesen.',
    'Non è stato possibile leggere la casella di posta.',
    'No se ha podido leer el buzón.',
    'Não foi possível ler a caixa de correio.',
  ),
};

/** The same of the mailbox of a connected account, where that has other reasons. */
export const connectedFaultWords: Readonly<Partial<Record<MailboxFault, Words>>> = {
  port: words(
    'Microsoft ne répond pas.',
    'Microsoft isn’t answering.',
    'Microsoft antwortet nicht.',
    'Microsoft non risponde.',
    'Microsoft no responde.',
    'A Microsoft não responde.',
  ),
  password: words(
    'Dovrane n’a plus accès à cette boîte aux lettres. Reconnectez le compte Microsoft.',
    'Dovrane no longer has access to this mailbox. Connect the Microsoft account again.',
    'Dovrane hat keinen Zugriff mehr auf dieses Postfach. Verbinden Sie das Microsoft-Konto erneut.',
    'Dovrane non ha più accesso a questa casella. Ricollega l’account Microsoft.',
    'Dovrane ya no tiene acceso a este buzón. Vuelve a conectar la cuenta de Microsoft.',
    'O Dovrane já não tem acesso a esta caixa. Ligue de novo a conta Microsoft.',
  ),
};
