import * as v from 'valibot';

/** Secrets that agents get as environment variables. Their values only ever travel to the service. */

export const SECRET_VALUE_MAX_BYTES = 32 * 1024;

export const secretNameSchema = v.pipe(
  v.string(),
  v.regex(/^[A-Z_][A-Z\d_]{0,63}$/, "a secret's name is an environment variable's"),
);

/** Names by which a run's own environment goes. */
const RESERVED_NAMES = new Set(
  `ALL_PROXY BASH_ENV CURL_CA_BUNDLE ENV HOME HOSTNAME HTTPS_PROXY HTTP_PROXY IFS JAVA_TOOL_OPTIONS
  LANG LOGNAME NO_PROXY OLDPWD PATH PROMPT_COMMAND PS1 PS2 PS3 PS4 PWD REQUESTS_CA_BUNDLE SHELL SHLVL
  SSL_CERT_DIR SSL_CERT_FILE TERM TMPDIR USER _JAVA_OPTIONS`.split(/\s+/),
);
const RESERVED_PREFIX =
  /^(?:BASH_FUNC_|DYLD_|GIT_|KUBERNETES_|LC_|LD_|DOVRANE_|NODE_|NPM_|PERL5|PIP_|PYTHON|RUBY|SSH_|XDG_)/;

export function isReservedSecretName(name: string): boolean {
  return RESERVED_NAMES.has(name) || RESERVED_PREFIX.test(name);
}

export const usableSecretNameSchema = v.pipe(
  secretNameSchema,
  v.check((name) => !isReservedSecretName(name), "this name is the run's"),
);

export const secretValueSchema = v.pipe(
  v.string(),
  v.nonEmpty(),
  v.maxBytes(SECRET_VALUE_MAX_BYTES, "a secret's value holds at most 32 KiB"),
);

export const gitCredentialSchema = v.strictObject({
  hostname: v.pipe(
    v.string(),
    v.maxLength(253),
    v.regex(
      /^(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?$/,
      'a Git host is a lower-case DNS hostname with no port and no path',
    ),
  ),
  username: v.optional(
    v.pipe(
      v.string(),
      v.regex(
        /^[\w.-]{1,64}$/,
        'a git username holds letters, digits, dots, dashes and underscores',
      ),
    ),
  ),
});

export type GitCredential = v.InferOutput<typeof gitCredentialSchema>;

/** All that is ever told of a secret; the dates are ISO date-times. */
export const secretRecordSchema = v.strictObject({
  name: secretNameSchema,
  createdAt: v.string(),
  /** Null until the value is replaced. */
  updatedAt: v.nullable(v.string()),
  /** Null until a run gets it. */
  lastUsedAt: v.nullable(v.string()),
  etag: v.string(),
  gitHost: v.nullish(gitCredentialSchema),
});
export type SecretRecord = v.InferOutput<typeof secretRecordSchema>;

export const secretPageSchema = v.object({
  items: v.array(secretRecordSchema),
  /** All that match, on whatever page. */
  total: v.number(),
  start: v.number(),
  limit: v.number(),
});
export type SecretPage = v.InferOutput<typeof secretPageSchema>;

/** How a list of secrets can be sorted; a minus turns it round. */
export const SECRET_ORDERS = [
  'name',
  '-name',
  'updatedAt',
  '-updatedAt',
  'lastUsedAt',
  '-lastUsedAt',
] as const;
export type SecretOrder = (typeof SECRET_ORDERS)[number];

/** Why the service refuses to keep a secret. */
export const SECRET_REASONS = {
  nameInvalid: 'secret_name_invalid',
  nameReserved: 'secret_name_reserved',
  valueInvalid: 'secret_value_invalid',
  valueTooLarge: 'secret_value_too_large',
  exists: 'secret_exists',
  changedMeanwhile: 'secret_changed_meanwhile',
  notFound: 'secret_not_found',
  tooMany: 'secret_too_many',
  vaultUnavailable: 'secret_vault_unavailable',
  gitHostInvalid: 'secret_git_host_invalid',
  gitHostImmutable: 'secret_git_host_immutable',
  gitHostTaken: 'secret_git_host_taken',
} as const;
export type SecretFault = keyof typeof SECRET_REASONS;

/** What is wrong with a name, before anything is sent. */
export function secretNameFault(name: string): 'nameInvalid' | 'nameReserved' | undefined {
  if (!v.is(secretNameSchema, name)) return 'nameInvalid';
  return isReservedSecretName(name) ? 'nameReserved' : undefined;
}

export function secretValueFault(value: string): 'valueInvalid' | 'valueTooLarge' | undefined {
  if (value === '') return 'valueInvalid';
  return v.is(secretValueSchema, value) ? undefined : 'valueTooLarge';
}

/** The server and the user name as they are typed; undefined where there can be none like that. */
export function readGitCredential(host: string, username: string): GitCredential | undefined {
  const typed = { hostname: host.trim().toLowerCase(), username: username.trim() || undefined };
  const read = v.safeParse(gitCredentialSchema, typed);
  return read.success ? read.output : undefined;
}
