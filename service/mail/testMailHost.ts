import { execFileSync, spawn } from 'node:child_process';
import {
  chmodSync,
  chownSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir, userInfo } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { buffer } from 'node:stream/consumers';
import SMTPConnection from 'nodemailer/lib/smtp-connection';
import { SMTPServer } from 'smtp-server';
import type { MailboxSettings } from '#lib/mail/records.ts';

/** A mail host for tests: mailboxes by IMAP, and a server that takes mails and delivers them there. */
export interface TestMailHost {
  imapPort: number;
  /** Encrypted from the first byte. */
  imapsPort: number;
  smtpPort: number;
  /** In PEM: nobody trusts it until they are told to. */
  certificate: string;
  /** What was handed in, as it came, with whom it was for. */
  taken: { to: string[]; text: string }[];
  /** Puts a mail into the inbox of an address. */
  deliver(to: string, mail: string | Buffer): Promise<void>;
  /** Many at once, which came in one second after the other since a time in the past. */
  lay(address: string, mails: readonly string[]): Promise<void>;
  /** Ends the mailboxes; what lies there stays for `begin`. */
  pause(): Promise<void>;
  begin(): Promise<void>;
  stop(): Promise<void>;
}

export const TEST_PASSWORD = 'a long walk in the rain';

/** What somebody sets who connects a mailbox there. */
export const mailboxAt = (
  { imapPort, smtpPort }: Pick<TestMailHost, 'imapPort' | 'smtpPort'>,
  email: string,
): MailboxSettings => ({
  provider: 'imap',
  label: 'Work',
  email,
  displayName: 'Ada',
  imapHost: 'localhost',
  imapPort,
  imapSsl: false,
  imapUser: '',
  smtpHost: 'localhost',
  smtpPort,
  smtpSsl: false,
  smtpUser: '',
  imapPassword: TEST_PASSWORD,
});

/** `0.0.0.0` leads here too, though nobody would call it this computer. */
export const ELSEWHERE = '0.0.0.0';

/** Ends with the test that reads from it, also when that is killed, and with it those who still read a mailbox. */
const WHILE_WANTED = 'trap : TERM; dovecot -F -c "$0" & read _; kill -- -$$; wait';

export async function startTestMailHost(people: readonly string[]): Promise<TestMailHost> {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-mail-'));
  const [imapPort = 0, imapsPort = 0, lmtpPort = 0] = await freePorts(3);
  const certificate = certify(folder);
  const owner = ownerOf(folder);
  writeFileSync(
    join(folder, 'users'),
    people.map((person) => `${person}:{PLAIN}${TEST_PASSWORD}\n`).join(''),
  );
  const settings = join(folder, 'dovecot.conf');
  writeFileSync(settings, settingsOf(folder, owner, { imapPort, imapsPort, lmtpPort }));

  let host: ReturnType<typeof spawn> | undefined;
  const begin = async () => {
    host = spawn('sh', ['-c', WHILE_WANTED, settings], {
      stdio: ['pipe', 'ignore', 'ignore'],
      detached: true,
      env: { ...process.env, PATH: `${process.env['PATH']}:/usr/sbin` },
    });
    await Promise.all([imapPort, lmtpPort].map((port) => listens(port, join(folder, 'log'))));
  };
  const pause = async () => {
    const ending = host;
    host = undefined;
    if (!ending) return;
    const ended = new Promise((resolve) => ending.once('exit', resolve));
    ending.stdin?.end();
    await ended;
  };
  await begin();

  const deliver = (to: string, mail: string | Buffer) =>
    new Promise<void>((resolve, reject) => {
      const connection = new SMTPConnection({
        host: '127.0.0.1',
        port: lmtpPort,
        lmtp: true,
        ignoreTLS: true,
      });
      connection.on('error', reject);
      connection.connect(() =>
        connection.send({ from: 'host@example.org', to }, mail, (error) => {
          connection.quit();
          if (error) reject(error);
          else resolve();
        }),
      );
    });
  const taken: TestMailHost['taken'] = [];
  const post = new SMTPServer({
    key: readFileSync(join(folder, 'key.pem')),
    cert: certificate,
    allowInsecureAuth: true,
    disableReverseLookup: true,
    onAuth({ username = '', password }, _session, answer) {
      if (people.includes(username) && password === TEST_PASSWORD) answer(null, { user: username });
      else answer(new Error('Nobody has this name and password.'));
    },
    onRcptTo({ address }, _session, answer) {
      answer(people.includes(address) ? null : new Error('Nobody lives here.'));
    },
    onData(stream, { envelope }, answer) {
      const to = envelope.rcptTo.map(({ address }) => address);
      const take = async () => {
        const mail = await buffer(stream);
        taken.push({ to, text: mail.toString() });
        for (const address of to) await deliver(address, mail);
      };
      take().then(() => answer(), answer);
    },
  });
  // Of whoever hangs up in the middle, such as a service that is killed.
  post.on('error', () => undefined);
  const smtpPort = await new Promise<number>((resolve) => {
    const { server } = post;
    post.listen(0, '127.0.0.1', () => resolve(portOf(server.address())));
  });

  return {
    imapPort,
    imapsPort,
    smtpPort,
    certificate,
    taken,
    deliver,
    async lay(address, [first = '', ...others]) {
      // The folders come with it.
      await deliver(address, first);
      others.forEach((mail, place) => {
        const name = `${1_700_000_000 + place}.M${place}.host:2,S`;
        writeFileSync(join(folder, 'home', address, 'mail/cur', name), mail);
      });
    },
    pause,
    begin,
    async stop() {
      await new Promise<void>((resolve) => post.close(resolve));
      await pause();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

interface Owner {
  user: string;
  group: string;
  loginUser: string;
}

/** As root, it runs as the users that its package has made; nobody's mails may belong to root. */
function ownerOf(folder: string): Owner {
  const home = join(folder, 'home');
  mkdirSync(home);
  chmodSync(folder, 0o755);
  const group = (...of: string[]) =>
    execFileSync('id', ['-gn', ...of], { encoding: 'utf8' }).trim();
  if (process.getuid?.() !== 0) {
    const { username } = userInfo();
    return { user: username, group: group(), loginUser: username };
  }
  const [uid = 0, gid = 0] = ['-u', '-g'].map((which) =>
    Number(execFileSync('id', [which, 'dovecot'], { encoding: 'utf8' })),
  );
  chownSync(home, uid, gid);
  return { user: 'dovecot', group: group('dovecot'), loginUser: 'dovenull' };
}

function settingsOf(
  folder: string,
  { user, group, loginUser }: Owner,
  { imapPort, imapsPort, lmtpPort }: Record<'imapPort' | 'imapsPort' | 'lmtpPort', number>,
): string {
  return `
    base_dir = ${folder}/run
    state_dir = ${folder}/state
    log_path = ${folder}/log
    protocols = imap lmtp
    listen = 127.0.0.1
    ssl = yes
    ssl_cert = <${folder}/certificate.pem
    ssl_key = <${folder}/key.pem
    disable_plaintext_auth = no
    default_internal_user = ${user}
    default_internal_group = ${group}
    default_login_user = ${loginUser}
    first_valid_uid = 1
    auth_failure_delay = 0
    mail_location = maildir:~/mail
    mail_max_userip_connections = 100
    passdb {
      driver = passwd-file
      args = username_format=%u ${folder}/users
    }
    userdb {
      driver = static
      args = uid=${user} gid=${group} home=${folder}/home/%u
    }
    namespace inbox {
      inbox = yes
      separator = /
      mailbox Envoyés {
        auto = create
        special_use = \\Sent
      }
      mailbox Archive {
        auto = create
      }
    }
    service anvil {
      chroot =
      # Nobody has to wait after a wrong password.
      unix_listener anvil-auth-penalty {
        mode = 0
      }
    }
    service imap-login {
      chroot =
      inet_listener imap {
        port = ${imapPort}
      }
      inet_listener imaps {
        port = ${imapsPort}
      }
    }
    service lmtp {
      inet_listener lmtp {
        port = ${lmtpPort}
      }
    }
  `;
}

function certify(folder: string): string {
  const file = join(folder, 'certificate.pem');
  const names = `subjectAltName=DNS:localhost,IP:${ELSEWHERE},IP:127.0.0.1`;
  const key = ['-newkey', 'ec', '-pkeyopt', 'ec_paramgen_curve:prime256v1', '-nodes'];
  const made = ['-keyout', join(folder, 'key.pem'), '-out', file, '-days', '2'];
  const args = ['req', '-x509', ...key, ...made, '-subj', '/CN=localhost', '-addext', names];
  execFileSync('openssl', args, { stdio: 'ignore' });
  return readFileSync(file, 'utf8');
}

async function freePorts(count: number): Promise<number[]> {
  const servers = Array.from({ length: count }, () => createServer());
  const ports = servers.map(
    (server) =>
      new Promise<number>((resolve) => {
        server.listen(0, '127.0.0.1', () => resolve(portOf(server.address())));
      }),
  );
  const free = await Promise.all(ports);
  await Promise.all(servers.map((server) => new Promise((resolve) => server.close(resolve))));
  return free;
}

const portOf = (address: ReturnType<ReturnType<typeof createServer>['address']>) =>
  typeof address === 'object' && address ? address.port : 0;

/** Waits until somebody answers there. */
async function listens(port: number, log: string): Promise<void> {
  const latest = performance.now() + 20_000;
  while (performance.now() < latest) {
    const isThere = await new Promise((resolve) => {
      const socket = connect(port, '127.0.0.1', () => {
        socket.destroy();
        resolve(true);
      });
      socket.on('error', () => resolve(false));
    });
    if (isThere) return;
    await setTimeout(20);
  }
  throw new Error(`The mailboxes have not begun: ${readFileSync(log, 'utf8')}`);
}
