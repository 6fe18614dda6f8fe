import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Request } from '../area/scenario.ts';
import { plainText, readCourtesy } from './courtesy.ts';

const LONGEST_TOPIC = 90;

/** What stands beside the words. */
export type BesideWords = Partial<Pick<Request, 'files' | 'open'>>;

export function readRequest(
  objective: string,
  locale: Locale,
  { files = [], open }: BesideWords = {},
): Request {
  const whole = objective.trim().replace(/\s+/g, ' ');
  const { courtesy, rest } = readCourtesy(whole);
  const said = rest || whole;
  const text = said.replace(/^[¿¡]/, '');
  const after = text.replace(OPENINGS[locale], '');
  const bare = (HANGING.test(after) ? text : after).replace(LAST_SIGNS, '').replace(PLEASE, '');
  const topic = shorten(bare || text);
  const plain = plainText(rest).replace(/^[¿¡]/, '');
  return {
    locale,
    text,
    said,
    plain,
    courtesy,
    asks: QUESTION[locale].test(plain) || QUESTION[locale].test(plainText(topic)),
    orders: OPENINGS[locale].test(text) && !NO_ORDER.test(plain),
    changes: CHANGE.test(plain),
    topic,
    heading: ADDRESS.exec(topic)?.index === 0 ? topic : capitalised(topic, locale),
    subject: (ABOUT[locale].exec(topic)?.[1] ?? topic).replace(WITH_SOURCES, ''),
    words: topic.split(' ').length,
    address: ADDRESS.exec(text)?.[0],
    files,
    open,
  };
}

/** Nothing that is there already: no question, no change, and nothing that came with the words. */
export const asksForNewWork = ({ asks, changes, files, address }: Request): boolean =>
  !asks && !changes && files.length === 0 && address === undefined;

export function capitalised(text: string, locale: Locale): string {
  return text.charAt(0).toLocaleUpperCase(locale) + text.slice(1);
}

const ADDRESS = /\bhttps?:\/\/[^\s<>"]+/i;
// Each begins where its signs do, so that a long row of them is read only once.
const LAST_SIGNS = /(?<![\s.?!…])[\s.?!…]+$/u;
const PLEASE = /(?<![\s,])[\s,]+(please|s['’]il (te|vous) pla[iî]t|bitte|per favore|por favor)$/iu;

/** Words that say nothing without those before them: "Plan for three days" is not about "for three days". */
const HANGING = /^(with|for|from|beim?|mit|für|von|aus|avec|pour|dans|con|per|para|com)(?= )/iu;

/** Cuts at the end of a word. */
function shorten(text: string): string {
  if (text.length <= LONGEST_TOPIC) return text;
  const cut = text.slice(0, LONGEST_TOPIC);
  return `${cut.slice(0, Math.max(cut.lastIndexOf(' '), LONGEST_TOPIC / 2)).trimEnd()}…`;
}

const WITH_SOURCES =
  /,? (?:with|avec|mit|con|com) (?:sources|des sources|quellen|fonti|fuentes|fontes)$/iu;

/** The words after which a topic says what it is about. */
const ABOUT: Record<Locale, RegExp> = {
  en: /(?:^|\s)(?:about|on|for) (.+)$/iu,
  fr: /(?:^|\s)(?:sur|pour|à propos d[eu]|au sujet d[eu]) (.+)$/iu,
  de: /(?:^|\s)(?:über|zum|zur|zu|für) (.+?)(?: (?:planen|vorbereiten|schreiben|erstellen|machen))?$/iu,
  it: /(?:^|\s)(?:sull['’]|(?:su|sul|sullo|sulla|sui|sugli|sulle|per) )(.+)$/iu,
  es: /(?:^|\s)(?:sobre|para|acerca de) (.+)$/iu,
  pt: /(?:^|\s)(?:sobre|para|acerca de) (.+)$/iu,
};

/** Small words that stand within an order, but begin a statement: "Nous fêtons …". */
const NO_ORDER = /^(me|us|to|about|moi|nous|mir|uns|uber)\b/;

/** How questions begin, in plain letters. */
const QUESTION: Record<Locale, RegExp> = {
  en: /^(and )?(how|why|what|what's|which|who|whom|when|where)\b/,
  fr: /^(et )?(comment|pourquoi|qu'est|quoi|quelle?s?|qui|quand|combien|est-ce|que (faire|puis|veut|signifie|pense[sz]?))\b/,
  de: /^(und )?(wie|warum|wieso|weshalb|was|welche[rs]?|wer|wen|wem|wann|wo|woher|wohin)\b/,
  it: /^(e )?(come|perche|che cosa|cosa|che ore|quale|chi|quando|dove|quant[oiae])\b/,
  es: /^(y )?(como|por que|que (es|son|hay|hora|puedo|puedes|significa)|cual|quien|cuando|donde|cuant[oa]s?)\b/,
  pt: /^(e )?(como|porque|por que|o que|que (e|sao|horas|posso|significa)|qual|quem|quando|onde|quant[oa]s?)\b/,
};

/** With these words people want something changed that is there already, in plain letters. */
const CHANGE = new RegExp(
  `\\b(${[
    'shorter|longer|simpler|easier|friendlier|politer|nicer|more (polite|formal|friendly)',
    'shorten|translate|rephrase|rewrite',
    '(plus|moins) (court|long|simple|facile|aimable|poli|formel)\\w*',
    'raccourci\\w*|tradui\\w*|reformule\\w*',
    '(kurz|lang|einfach|leicht|freundlich|hoflich|formell)er\\w*',
    'kurze|ubersetz\\w*|(um)?formulier\\w*',
    '(piu|meno|mas|menos|mais) (brev|cort|curt|lung|larg|long|semplic|simpl|facil|gentil|formal|amabl|amavel)\\w*',
    // "Make it green."
    '((make|turn|paint) (it|them)|(mach|mal|farb)\\w* (es|sie|ihn|alles)|faz em)( in)? \\w+(?=\\W*$)',
    'accorcia\\w*|acorta\\w*|encurta\\w*|traduc\\w*|traduz\\w*|riscriv\\w*|reescr\\w*',
  ].join('|')})\\b`,
);

/** The polite and the ordering words with which a request begins, one after the other. */
const OPENINGS: Record<Locale, RegExp> = {
  en: opening(
    "now|please|(can|could|would|will) you|i('d| would) like to|i want to|help me( to| with)?|let's",
    'explain|tell|show|write|make|create|give|describe|summari[sz]e|prepare|draft|plan|research|me|us|to|about',
  ),
  fr: opening(
    "maintenant|s'il (te|vous) pla[iî]t|merci (de|d')|(peux|pourrais)[ -]tu|(pouvez|pourriez)[ -]vous|je (voudrais|veux)|j'aimerais|(aide[sz]?-moi|m'aider) (à|avec|pour)",
    "(m')?(expli|indi)que[rz]?|(dis|dites|montre[rz]?|écri[st]|écrivez|écrire|rédige[rz]?|fais|faites|faire|crée[rz]?|donne[rz]?|décri[st]|décrivez|décrire|résume[rz]?|prépare[rz]?|planifie[rz]?|recherche[rz]?)|-?(me|moi|nous)|-(en|le|la|les|lui|leur)",
  ),
  de: opening(
    'jetzt|bitte|(kannst|könntest) du|(können|könnten) sie|ich (möchte|will)|hilf mir|helfen sie mir',
    '(erklär|zeig|schreib|mach|erstell|beschreib|verfass|plan|recherchier)(en|e)?( sie)?|gib|geben sie|sag|sagen sie|mir|uns|bitte|über',
  ),
  it: opening(
    'ora|adesso|per favore|(puoi|potresti|può|potrebbe)|vorrei|voglio|aiuta(rmi|mi) (a|con)',
    '(spiega|mostra|prepara|crea|riassumi|descrivi|scrivi|pianifica|ricerca|dì|dimmi|dammi|fammi)(mi|ci)?|(spiegar|mostrar|preparar|crear|riassumer|descriver|scriver|dir)(e|mi|ci)',
  ),
  es: opening(
    'ahora|por favor|(puedes|podrías|puede|podría)|quiero|quisiera|me gustaría|(ayúdame|ayudarme) (a|con)',
    '(expl[ií]ca|muéstra|prepára|créa|crea|resúme|resume|descríbe|describe|escríbe|escribe|planifica|investiga|dí|di|da|dá|haz)(me|nos)?|(explicar|mostrar|preparar|crear|resumir|describir|escribir|decir)(me|nos)?',
  ),
  pt: opening(
    'agora|por favor|(pode|podes|poderia|podias)|(eu )?(quero|queria|gostaria de|gostava de)|ajudar?-me (a|com)',
    '(explica|explique|mostra|mostre|prepara|prepare|cria|crie|resume|resuma|descreve|descreva|escreve|escreva|planeia|planeie|pesquisa|pesquise|diz|diga|dá|dê|faz|faça)(-me|-nos)?|(explicar|mostrar|preparar|criar|resumir|descrever|escrever|dizer|pesquisar|planear)(-me|-nos)?',
  ),
};

function opening(...phrases: string[]): RegExp {
  const any = phrases.join('|').replaceAll("'", "['’]");
  return new RegExp(`^((${any})([,:]? +|(?=-)))+`, 'iu');
}
