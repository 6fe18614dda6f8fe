import type { Locale } from '#lib/core/texts/locale.ts';
import type { Request } from '../area/scenario.ts';

const LONGEST_TOPIC = 90;

export function readRequest(objective: string, locale: Locale): Request {
  const text = objective.trim().replace(/\s+/g, ' ').replace(/^[¿¡]/, '');
  const bare = text.replace(OPENINGS[locale], '').replace(CLOSING, '');
  const topic = shorten(bare || text);
  return {
    text,
    topic,
    heading: ADDRESS.exec(topic)?.index === 0 ? topic : capitalised(topic, locale),
    subject: (ABOUT[locale].exec(topic)?.[1] ?? topic).replace(WITH_SOURCES, ''),
    words: topic.split(' ').length,
    address: ADDRESS.exec(text)?.[0],
  };
}

export function capitalised(text: string, locale: Locale): string {
  return text.charAt(0).toLocaleUpperCase(locale) + text.slice(1);
}

const ADDRESS = /\bhttps?:\/\/[^\s<>"]+/i;
const CLOSING =
  /([\s,]+(please|s['’]il (te|vous) pla[iî]t|bitte|per favore|por favor))?[\s.?!…]*$/iu;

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
  fr: /(?:^|\s)(?:sur|pour|à propos de|au sujet de) (.+)$/iu,
  de: /(?:^|\s)(?:über|zum|zur|zu|für) (.+?)(?: (?:planen|vorbereiten|schreiben|erstellen|machen))?$/iu,
  it: /(?:^|\s)(?:sull['’]|(?:su|sul|sullo|sulla|sui|sugli|sulle|per) )(.+)$/iu,
  es: /(?:^|\s)(?:sobre|para|acerca de) (.+)$/iu,
  pt: /(?:^|\s)(?:sobre|para|acerca de) (.+)$/iu,
};

/** The polite and the ordering words with which a request begins, one after the other. */
const OPENINGS: Record<Locale, RegExp> = {
  en: opening(
    "please|(can|could|would|will) you|i('d| would) like to|i want to|help me( to)?|let's",
    'explain|tell|show|write|make|create|give|describe|summari[sz]e|prepare|draft|plan|research|me|us|to|about',
  ),
  fr: opening(
    "s'il (te|vous) pla[iî]t|(peux|pourrais)[ -]tu|(pouvez|pourriez)[ -]vous|je (voudrais|veux)|j'aimerais|aide[sz]?-moi à",
    "(m')?(expli|indi)que[rz]?|(dis|dites|montre[rz]?|écri[st]|écrivez|écrire|rédige[rz]?|fais|faites|faire|crée[rz]?|donne[rz]?|décri[st]|décrivez|décrire|résume[rz]?|prépare[rz]?|planifie[rz]?|recherche[rz]?)|-?(me|moi|nous)",
  ),
  de: opening(
    'bitte|(kannst|könntest) du|(können|könnten) sie|ich (möchte|will)|hilf mir|helfen sie mir',
    '(erklär|zeig|schreib|mach|erstell|beschreib|verfass|plan|recherchier)(en|e)?( sie)?|gib|geben sie|sag|sagen sie|mir|uns|bitte|über',
  ),
  it: opening(
    'per favore|(puoi|potresti|può|potrebbe)|vorrei|voglio|aiutami a',
    '(spiega|mostra|prepara|crea|riassumi|descrivi|scrivi|pianifica|ricerca|dì|dimmi|dammi|fammi)(mi|ci)?|(spiegar|mostrar|preparar|crear|riassumer|descriver|scriver|dir)(e|mi|ci)',
  ),
  es: opening(
    'por favor|(puedes|podrías|puede|podría)|quiero|quisiera|me gustaría|ayúdame a',
    '(expl[ií]ca|muéstra|prepára|créa|crea|resúme|resume|descríbe|describe|escríbe|escribe|planifica|investiga|dí|di|da|dá|haz)(me|nos)?|(explicar|mostrar|preparar|crear|resumir|describir|escribir|decir)(me|nos)?',
  ),
  pt: opening(
    'por favor|(pode|podes|poderia|podias)|(eu )?(quero|queria|gostaria de|gostava de)|ajuda-me a',
    '(explica|explique|mostra|mostre|prepara|prepare|cria|crie|resume|resuma|descreve|descreva|escreve|escreva|planeia|planeie|pesquisa|pesquise|diz|diga|dá|dê|faz|faça)(-me|-nos)?|(explicar|mostrar|preparar|criar|resumir|descrever|escrever|dizer)(-me|-nos)?',
  ),
};

function opening(...phrases: string[]): RegExp {
  const any = phrases.join('|').replaceAll("'", "['’]");
  return new RegExp(`^((${any})([,:]? +|(?=-)))+`, 'iu');
}
