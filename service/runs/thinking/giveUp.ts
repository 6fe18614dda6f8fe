import type { Words } from '../../area/scenario.ts';
import type { Lack } from '../../model/lacks.ts';
import { addMessage } from '../../threads/messages.ts';
import { failRun } from '../endings.ts';
import type { Work } from '../work.ts';

/** Why an agent ends its work without an answer; pages have texts for these. */
type Reason = 'no_progress' | 'steps_spent' | 'repeated_failure';

/** Ends a run that leads nowhere. The runtime says so in the place of the answer. */
export function giveUp(work: Work, cause: Reason): undefined {
  const { run, log, service } = work;
  if (cause !== 'repeated_failure') log.event(run, 'stuck', { cause }, cause);
  if (run.helper) {
    run.helper.cause = cause;
    return failRun(work, {}, '');
  }
  addMessage(service, run.accountId, run.threadId, {
    role: 'system',
    content: '<!-- DOVRANE:RUNTIME_APOLOGY -->',
    runId: run.id,
    metadata: {
      kind: 'runtime_apology',
      cause,
      files: run.thinking?.handed ?? [],
      // After everything that led to it.
      startedAt: Math.max(service.clock.now(), run.thinking?.beganAt ?? 0) + 1,
    },
  });
  return failRun(work, {}, '');
}

/** Ends a run whose model gives no answer, with the reason in the person's language. */
export function failFor(work: Work, lack: Lack, model: { name: string; host: string }): undefined {
  switch (lack.why) {
    case 'rate_limited':
      return failRun(work, { runErrorKind: 'provider_rate_limited' });
    case 'too_long':
      return failRun(work, { runErrorKind: 'context_too_large' });
    case 'stopped':
      return undefined;
    default: {
      const says = 'says' in lack ? lack.says : '';
      const words = WHY[lack.why][work.run.locale];
      const text = words
        .replace('{{host}}', () => model.host)
        .replace('{{model}}', () => model.name)
        .replace('{{says}}', () => says);
      // Names and sentences of a server stand as they came.
      return failRun(work, {}, `message: ${text}`);
    }
  }
}

const FAULTY: Words = {
  en: 'The model server {{host}} reports an error: {{says}}',
  fr: 'Le serveur du modèle {{host}} signale une erreur : {{says}}',
  de: 'Der Modellserver {{host}} meldet einen Fehler: {{says}}',
  it: 'Il server del modello {{host}} segnala un errore: {{says}}',
  es: 'El servidor del modelo {{host}} comunica un error: {{says}}',
  pt: 'O servidor do modelo {{host}} comunica um erro: {{says}}',
};

const WHY: Record<Exclude<Lack['why'], 'rate_limited' | 'too_long' | 'stopped'>, Words> = {
  key_refused: {
    en: 'The model server {{host}} does not accept the key. Start Dovrane again with a valid one.',
    fr: 'Le serveur du modèle {{host}} refuse la clé. Redémarrez Dovrane avec une clé valable.',
    de: 'Der Modellserver {{host}} nimmt den Schlüssel nicht an. Starten Sie Dovrane mit einem gültigen neu.',
    it: 'Il server del modello {{host}} non accetta la chiave. Riavvia Dovrane con una chiave valida.',
    es: 'El servidor del modelo {{host}} no acepta la clave. Reinicia Dovrane con una clave válida.',
    pt: 'O servidor do modelo {{host}} não aceita a chave. É preciso reiniciar o Dovrane com uma chave válida.',
  },
  model_unknown: {
    en: 'The model server {{host}} has no model “{{model}}”. Start Dovrane again with one that it has.',
    fr: 'Le serveur du modèle {{host}} n’a pas de modèle « {{model}} ». Redémarrez Dovrane avec un modèle qu’il propose.',
    de: 'Der Modellserver {{host}} hat kein Modell „{{model}}“. Starten Sie Dovrane mit einem neu, das er hat.',
    it: 'Il server del modello {{host}} non ha un modello «{{model}}». Riavvia Dovrane con uno di quelli disponibili.',
    es: 'El servidor del modelo {{host}} no tiene ningún modelo «{{model}}». Reinicia Dovrane con uno que tenga.',
    pt: 'O servidor do modelo {{host}} não tem nenhum modelo «{{model}}». É preciso reiniciar o Dovrane com um que ele tenha.',
  },
  unreachable: {
    en: 'The model server {{host}} can’t be reached. Check that it is running, then ask again.',
    fr: 'Le serveur du modèle {{host}} est injoignable. Vérifiez qu’il fonctionne, puis demandez à nouveau.',
    de: 'Der Modellserver {{host}} ist nicht erreichbar. Prüfen Sie, ob er läuft, und fragen Sie noch einmal.',
    it: 'Il server del modello {{host}} non è raggiungibile. Controlla che sia in funzione, poi chiedi di nuovo.',
    es: 'No se puede acceder al servidor del modelo {{host}}. Comprueba que esté en marcha y vuelve a preguntar.',
    pt: 'O servidor do modelo {{host}} está inacessível. Convém verificar se está a funcionar e perguntar de novo.',
  },
  broken_off: {
    en: 'The model server {{host}} broke off its answer again and again. What it said so far is kept.',
    fr: 'Le serveur du modèle {{host}} a interrompu sa réponse à plusieurs reprises. Ce qu’il a déjà dit est conservé.',
    de: 'Der Modellserver {{host}} hat seine Antwort mehrmals abgebrochen. Was er bisher gesagt hat, bleibt erhalten.',
    it: 'Il server del modello {{host}} ha interrotto più volte la risposta. Quello che ha già detto resta.',
    es: 'El servidor del modelo {{host}} ha interrumpido su respuesta varias veces. Lo que ya ha dicho se conserva.',
    pt: 'O servidor do modelo {{host}} interrompeu a resposta várias vezes. O que já disse fica guardado.',
  },
  refused: FAULTY,
  faulty: FAULTY,
};
