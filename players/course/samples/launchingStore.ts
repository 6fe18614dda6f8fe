import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

const RULES = 'https://w3id.org/xapi/cmi5/context';
const UUID = /^[\da-f]{8}-[\da-f]{4}-[1-7][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i;
const ACTIVITY = 'https://school.example/courses/7';
const REGISTRATION = '0190b7a0-0000-7000-8000-000000000001';
const ACTOR = {
  objectType: 'Agent',
  name: 'Ada Lovelace',
  account: { homePage: 'https://school.example', name: '7' },
};
const OPEN_TO_ALL = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': '*, Authorization',
  'Access-Control-Allow-Methods': '*',
};

/** One opening of the course. */
interface Launch {
  hasToken: boolean;
  /** What courses have to ask for before they say anything. */
  asked: Set<string>;
  statements: Stored[];
}

/** A learning platform with its record store. It launches one course, and refuses what courses must not say. */
export class LaunchingStore {
  readonly launches: Launch[] = [];
  readonly refused: string[] = [];
  /** It is "down", or "mute": then it stores, but its answers get lost. */
  fault: 'down' | 'mute' | undefined;
  private readonly address: string;
  private readonly states = new Map<string, string>();

  constructor(address: string) {
    this.address = address;
  }

  /** What stands behind the "?" in the address of the course. */
  launch(data: Stored = {}): string {
    const session = this.launches.push({ hasToken: false, asked: new Set(), statements: [] }) - 1;
    const contextTemplate = {
      extensions: { [`${RULES}/extensions/sessionid`]: `${session}` },
      contextActivities: { grouping: [{ id: 'urn:dovrane:course:rivers' }] },
    };
    const launchData = { contextTemplate, launchMode: 'Normal', moveOn: 'CompletedOrPassed' };
    this.states.set(
      'LMS.LaunchData',
      JSON.stringify({ ...launchData, masteryScore: 0.8, ...data }),
    );
    return new URLSearchParams({
      endpoint: `${this.address}/xapi/`,
      fetch: `${this.address}/token/${session}`,
      actor: JSON.stringify(ACTOR),
      registration: REGISTRATION,
      activityId: ACTIVITY,
    }).toString();
  }

  /** The last words of the verbs that each launch has told. */
  get told(): string[][] {
    return this.launches.map(({ statements }) => statements.map(verbIn));
  }

  async answer(request: Request): Promise<Response> {
    const { pathname, searchParams } = new URL(request.url);
    const reply = (status: number, body: string | null = null) =>
      new Response(body, {
        status,
        headers: { ...OPEN_TO_ALL, ...(body !== null && { 'Content-Type': 'application/json' }) },
      });
    if (request.method === 'OPTIONS') return reply(204);
    if (this.fault === 'down') return reply(503);
    const [, room, name = ''] = pathname.split(/\/(token|xapi)\//);
    if (room === 'token') return reply(200, JSON.stringify(this.tokenFor(Number(name))));
    const token = /^Basic token-(\d+)$/.exec(request.headers.get('Authorization') ?? '')?.[1];
    const launch = this.launches[Number(token)];
    if (!token || !launch) return reply(401);
    if (name === 'statements') {
      const statements = [await request.json()].flat().map(recordIn);
      const isKnown = ({ id }: Stored) => launch.statements.some((one) => one['id'] === id);
      if (statements.some(isKnown)) return reply(409);
      const problem = this.take(launch, statements);
      if (this.fault === 'mute') return reply(503);
      return problem ? reply(403, JSON.stringify(problem)) : reply(200, '[]');
    }
    const key = searchParams.get('stateId') ?? searchParams.get('profileId') ?? '';
    if (request.method === 'PUT') {
      this.states.set(key, await request.text());
      return reply(204);
    }
    launch.asked.add(key);
    const state = this.states.get(key);
    return state === undefined ? reply(404) : reply(200, state);
  }

  private tokenFor(session: number): object {
    const launch = this.launches[session];
    if (!launch || launch.hasToken) return { 'error-code': '1', 'error-text': 'Already given' };
    launch.hasToken = true;
    return { 'auth-token': `token-${session}` };
  }

  /** All or none of them. */
  private take(launch: Launch, statements: readonly Stored[]): string | undefined {
    const before = launch.statements.length;
    for (const statement of statements) {
      const problem = this.problemWith(launch, statement);
      if (problem) {
        launch.statements.length = before;
        this.refused.push(`${verbIn(statement)}: ${problem}`);
        return problem;
      }
      launch.statements.push(statement);
    }
    return undefined;
  }

  private problemWith(launch: Launch, statement: Stored): string | undefined {
    const verb = verbIn(statement);
    const said = launch.statements.map(verbIn);
    const ever = this.launches.flatMap(({ statements }) => statements.filter(isOwn)).map(verbIn);
    const context = recordIn(statement['context']);
    const session = recordIn(context['extensions'])[`${RULES}/extensions/sessionid`];
    const result = recordIn(statement['result']);
    const isVerdict = verb === 'passed' || verb === 'failed';
    const scaled = recordIn(result['score'])['scaled'];
    const hasVerdict = 'success' in result || 'completion' in result;
    const launchData = recordIn(JSON.parse(this.states.get('LMS.LaunchData') ?? ''));
    const isSaid = (one: string) => launch.statements.filter(isOwn).map(verbIn).includes(one);
    const faults: Readonly<Record<string, boolean>> = {
      'comes before the questions': launch.asked.size < 2,
      'has no identifier': !UUID.test(String(statement['id'])),
      'has no time': !String(statement['timestamp']).endsWith('Z'),
      'is of somebody else': JSON.stringify(statement['actor']) !== JSON.stringify(ACTOR),
      'belongs to no launch':
        context['registration'] !== REGISTRATION || session !== `${this.launches.indexOf(launch)}`,
      'comes before the beginning': said.length === 0 && verb !== 'initialized',
      'comes after the end': said.at(-1) === 'terminated',
      ...(isOwn(statement) && {
        'is not about the course': recordIn(statement['object'])['id'] !== ACTIVITY,
        'is said twice': isSaid(verb) || (/completed|passed/.test(verb) && ever.includes(verb)),
        'is no verdict in this mode':
          launchData['launchMode'] !== 'Normal' && !/initialized|terminated/.test(verb),
        'contradicts a verdict':
          isVerdict && (isSaid('passed') || isSaid('failed') || ever.includes('passed')),
        'contradicts its score':
          isVerdict &&
          typeof scaled === 'number' &&
          scaled >= Number(launchData['masteryScore']) !== (verb === 'passed'),
        'has no duration': verb !== 'initialized' && !String(result['duration']).startsWith('PT'),
        'is counted wrongly': hasVerdict !== categoriesOf(statement).includes('moveon'),
      }),
    };
    return Object.keys(faults).find((fault) => faults[fault]);
  }
}

const verbIn = (statement: Stored) =>
  String(recordIn(statement['verb'])['id']).split('/').at(-1) ?? '';

const categoriesOf = (statement: Stored) => {
  const { category } = recordIn(recordIn(statement['context'])['contextActivities']);
  return [category ?? []].flat().map((one) => String(recordIn(one)['id']).split('/').at(-1));
};

/** What courses say of themselves; everything else is about what happens in them. */
const isOwn = (statement: Stored) => categoriesOf(statement).includes('cmi5');
