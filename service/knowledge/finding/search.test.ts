import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { SCHOOL_TRIP } from '../../demonstration/schoolTrip/words.ts';
import { startTestService } from '../../testService.ts';
import { withNeighbours } from './neighbours.ts';
import { searchBase } from './search.ts';

/** About the files of the class trip, as parents ask, each with words that stand where the answer is. */
const QUESTIONS: Readonly<Record<Locale, readonly (readonly [string, string])[]>> = {
  en: [
    ['Who pays when a child falls ill?', 'the parents pay for the journey'],
    ['Where do we meet on Monday morning?', 'north entrance of the station'],
    ['What happens if we miss the train?', 'Whoever misses the train'],
    ['How many beds are there in a room?', 'eleven rooms'],
    ['When is breakfast?', 'Breakfast is at eight'],
    ['Are inhalers kept by the children themselves?', 'Only inhalers'],
    ['How much pocket money should I give him?', 'Twenty euros'],
    ['By when do I have to return the signed form?', '23 April'],
    ['What does the boat museum cost?', '60 euros'],
    ['Is there going to be a campfire?', 'there is a campfire'],
  ],
  fr: [
    ['Qui paie quand un enfant tombe malade ?', 'les parents paient le trajet'],
    ['Que se passe-t-il si on rate le train ?', 'Qui manque le train'],
    ['Faut-il apporter des draps ?', 'Les draps et les couvertures'],
    ['Y a-t-il des plats végétariens, sans viande ?', 'un plat sans viande'],
    ['À qui dois-je donner le médicament de ma fille ?', 'Remettez les médicaments'],
    ['Quelle somme prévoir comme argent de poche ?', 'Vingt euros'],
    ['Jusqu’à quand peut-on s’inscrire avec le formulaire signé ?', '23 avril'],
    ['Quand reviennent-ils à la gare mercredi ?', '17 h 20'],
    ['Combien de kilomètres fait la randonnée ?', 'Huit kilomètres'],
    ['Qui réserve les billets de train ?', 'Mme Keller réserve'],
  ],
  de: [
    ['Wer zahlt, wenn ein Kind krank wird?', 'zahlen die Eltern die Reise'],
    ['Wo treffen wir uns am Montag?', 'Nordeingang des Bahnhofs'],
    ['Was passiert, wenn wir den Zug verpassen?', 'Wer den Zug verpasst'],
    ['Wie viele Betten hat ein Zimmer?', 'elf Zimmer'],
    ['Gibt es auch Gerichte ohne Fleisch?', 'Ein Gericht ohne Fleisch'],
    ['Wann können die Kinder zu Hause anrufen?', 'dürfen alle zu Hause anrufen'],
    ['Was kostet die Klassenfahrt?', '145 Euro'],
    ['Welche Schuhe soll sie einpacken?', 'Feste Schuhe'],
    ['Wie lang ist die Wanderung?', 'Acht Kilometer'],
    ['Trägt man auf dem Tretboot eine Weste?', 'tragen alle eine Schwimmweste'],
  ],
  it: [
    ['Chi paga se un bambino si ammala?', 'i genitori pagano il viaggio'],
    ['Dove ci troviamo lunedì mattina?', 'ingresso nord della stazione'],
    ['Quanti letti ci sono per camera?', 'undici camere'],
    ['C’è qualcosa senza carne per chi è vegetariano?', 'un piatto senza carne'],
    ['A chi consegno la medicina di mio figlio?', 'Consegnate le medicine'],
    ['Quanto costa la gita?', 'Costa 145 euro'],
    ['Mia figlia può nuotare nel lago?', 'il brevetto di nuoto'],
    ['Quali scarpe servono?', 'Scarpe robuste'],
    ['Che cosa fate se piove?', 'museo delle barche'],
    ['Quando tornano mercoledì?', 'alle 17.20'],
  ],
  es: [
    ['¿Quién paga si un niño se pone enfermo?', 'los padres pagan el viaje'],
    ['¿Dónde nos encontramos el lunes?', 'entrada norte de la estación'],
    ['¿Hace falta llevar toallas?', 'pero no toallas'],
    ['¿A qué hora cenan?', 'la cena a las seis y media'],
    ['¿Hay platos sin carne?', 'un plato sin carne'],
    ['¿A quién le entrego el medicamento de mi hija?', 'Entreguen los medicamentos'],
    ['¿Cuánto dinero de bolsillo necesita?', 'Veinte euros'],
    ['¿Hasta cuándo puedo devolver el formulario firmado?', '23 de abril'],
    ['¿Cuándo vuelven el miércoles?', '17.20'],
    ['¿Habrá una hoguera?', 'hay una hoguera'],
  ],
  pt: [
    ['Quem paga se uma criança adoecer?', 'os pais pagam a viagem'],
    ['O que acontece se perdermos o comboio?', 'Quem perder o comboio'],
    ['Quantas camas tem cada quarto?', 'onze quartos'],
    ['Há refeições sem carne?', 'um prato sem carne'],
    ['A quem entrego o medicamento do meu filho?', 'Entreguem os medicamentos'],
    ['Quanto dinheiro de bolso é preciso?', 'Vinte euros'],
    ['Que sapatos deve levar?', 'Sapatos resistentes'],
    ['Até quando se assina o formulário?', '23 de abril'],
    ['O que fazem se chover?', 'museu dos barcos'],
    ['Qual é a distância da caminhada em quilómetros?', 'Oito quilómetros'],
  ],
};

let running: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  running = await startTestService();
});
afterAll(() => running.stop());

/** Of the example project in the account of this address. */
function baseOf(email: string, locale: Locale = 'en'): string {
  const { accounts, database } = running.service;
  const { account } = accounts.signIn(email, locale);
  const base = database.sql.get`SELECT id FROM knowledge_bases WHERE account_id = ${account.id}`;
  return String(base?.['id']);
}

it.each(SUPPORTED_LOCALES)('finds what parents ask about a class trip: %s', async (locale) => {
  const { service } = running;
  const { sql } = service.database;
  const baseId = baseOf(`${locale}@example.org`, locale);
  await vi.waitFor(
    () =>
      expect(
        sql.get`SELECT 1 FROM knowledge_sources WHERE base_id = ${baseId} AND status <> 'indexed'`,
      ).toBeUndefined(),
    { timeout: 20_000 },
  );
  const placeOf = (question: string, answer: string) =>
    searchBase(service, baseId, question).findIndex(({ text }) => text.includes(answer));
  const places = QUESTIONS[locale].map(([question, answer]) => placeOf(question, answer));
  // The example project proposes the first one, and the start page nearly the same.
  const answer = QUESTIONS[locale][0]?.[1] ?? '';
  expect([places[0], placeOf(SCHOOL_TRIP[locale].proposed, answer)]).toEqual([0, 0]);
  // Whoever asks without a model reads three places.
  expect(places.filter((at) => at < 0 || at > 2)).toEqual([]);
  expect(places.filter((at) => at === 0).length).toBeGreaterThanOrEqual(8);
});

it('hands over what stands beside an answer, in the order of the file', () => {
  const { service } = running;
  const found = searchBase(service, baseOf('en@example.org'), 'Who pays when a child falls ill?');
  const [closest = []] = withNeighbours(service, found.slice(0, 1));
  expect(closest.map(({ heading }) => heading.split(' › ').at(-1))).toEqual([
    'Meals',
    'Illness and accidents',
    'Medicine',
  ]);
  // What was found twice stands there once.
  const all = withNeighbours(service, found).flat();
  expect(new Set(all.map(({ id }) => id)).size).toBe(all.length);
});
