import { once } from 'node:events';
import { connect, isIP, isIPv4, type Socket } from 'node:net';
import { connect as connectEncrypted } from 'node:tls';
import { ImapFlow, type ImapFlowOptions } from 'imapflow';
import SMTPConnection from 'nodemailer/lib/smtp-connection';

/** One half of a mailbox: where mails lie, or who takes them. */
export interface Access {
  host: string;
  port: number;
  /** From the first byte; else the connection has to become so before anybody signs in. */
  isEncrypted: boolean;
  user: string;
  password: string | null;
}

const CONNECT_MS = 10_000;
const GREETING_MS = 5_000;

/** One connection: it cannot be opened a second time. */
export function newImapConnection(
  { host, port, isEncrypted, user, password }: Access,
  more: ImapFlowOptions = {},
): ImapFlow {
  const connection = new ImapFlow({
    host,
    port,
    secure: isEncrypted,
    ...(isThisComputer(host) ? { tls: UNPROVED } : isEncrypted ? {} : { doSTARTTLS: true }),
    auth: { user, pass: password ?? '' },
    connectionTimeout: CONNECT_MS,
    greetingTimeout: GREETING_MS,
    logger: false,
    clientInfo: { name: 'Dovrane' },
    ...more,
  });
  // Whatever is asked of it then fails as well, and says why.
  connection.on('error', () => undefined);
  return connection;
}

/** Connected and signed in, or it throws. */
export async function openSmtpConnection(access: Access): Promise<SMTPConnection> {
  const { host, port, isEncrypted, user, password } = access;
  const isHere = isThisComputer(host);
  const connection = new SMTPConnection({
    host,
    port,
    connection: await openSocket(access),
    secure: isEncrypted,
    secured: isEncrypted,
    requireTLS: !isEncrypted && !isHere,
    ...(isHere ? { tls: UNPROVED } : {}),
    greetingTimeout: GREETING_MS,
    socketTimeout: 60_000,
    // It would tell everybody what this computer is called.
    name: '[127.0.0.1]',
  });
  // As above.
  connection.on('error', () => undefined);
  await orBroken(connection, (done) => connection.connect(done));
  // Some servers on this computer take mails from whoever can reach them.
  if (connection.allowsAuth) {
    await orBroken(connection, (done) => connection.login({ user, pass: password ?? '' }, done));
  }
  return connection;
}

/** Finds a host as all programs of this computer do; the library would ask name servers alone, also for names that only it knows. */
async function openSocket({ host, port, isEncrypted }: Access): Promise<Socket> {
  const named = isIP(host) === 0 ? { servername: host } : {};
  const proved = isThisComputer(host) ? UNPROVED : {};
  const socket = isEncrypted
    ? connectEncrypted({ host, port, ...named, ...proved })
    : connect({ host, port });
  const late = Object.assign(new Error('The mail server does not answer.'), { code: 'ETIMEDOUT' });
  const timer = setTimeout(() => socket.destroy(late), CONNECT_MS);
  try {
    await once(socket, isEncrypted ? 'secureConnect' : 'connect');
    return socket;
  } finally {
    clearTimeout(timer);
  }
}

/** A connection that breaks leaves unanswered what was asked of it: it says so by events alone. */
export function orBroken<Result>(
  connection: SMTPConnection,
  ask: (done: (error?: Error | null, result?: Result) => void) => void,
): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const end = (error: Error = new Error('The mail server has hung up.')) => {
      connection.off('error', end).off('end', end);
      connection.close();
      reject(error);
    };
    connection.once('error', end).once('end', end);
    ask((error, result) => {
      if (error) return end(error);
      connection.off('error', end).off('end', end);
      resolve(result);
    });
  });
}

/** Nobody listens on the way, and no certificate could name this computer. */
const UNPROVED = { rejectUnauthorized: false };

const isThisComputer = (host: string) =>
  /^(.+\.)?localhost$/i.test(host) || host === '::1' || (isIPv4(host) && host.startsWith('127.'));
