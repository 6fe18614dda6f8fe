import type { SchoolTrip } from '../words.ts';

export const it: SchoolTrip = {
  name: 'Gita scolastica',
  description:
    'Tre giorni al lago. Chiedi che cosa dicono i file: chi paga se un bambino si ammala?',
  customInstructions: 'Le risposte le leggono i genitori: sii breve e di’ in quale file si trova.',
  handbook: {
    title: 'Guida alla gita scolastica',
    sections: [
      {
        heading: 'Il viaggio di andata',
        text: 'Ci troviamo lunedì alle 7.40 all’ingresso nord della stazione. Il treno parte alle 8.04 e un pullman porta i bagagli alla casa. Chi perde il treno chiama la signora Keller e ci raggiunge con un genitore.',
      },
      {
        heading: 'La casa',
        text: 'La casa sul lago ha undici camere con quattro o sei letti. Lenzuola e coperte ci sono, gli asciugamani no. Alle dieci si spengono le luci e ognuno resta nella propria camera.',
      },
      {
        heading: 'I pasti',
        text: 'La colazione è alle otto, la cena alle sei e mezza. A mezzogiorno mangiamo quello che abbiamo preparato al mattino. Scrivete le allergie sul modulo, così la cucina può organizzarsi. C’è sempre un piatto senza carne.',
      },
      {
        heading: 'Malattie e incidenti',
        text: 'Un bambino con la febbre resta a letto e chiamiamo i genitori il giorno stesso. Se un bambino malato deve tornare prima, i genitori pagano il viaggio. Dopo un incidente, l’assicurazione della scuola copre il medico.',
      },
      {
        heading: 'Medicine',
        text: 'Consegnate le medicine al signor Brandt, con un biglietto che dice quanto e quando. Solo gli inalatori e le penne per le allergie restano ai bambini.',
      },
      {
        heading: 'Telefoni',
        text: 'Durante il giorno tutti i telefoni stanno in una scatola. Tra le cinque e le sei ognuno può chiamare a casa.',
      },
      {
        heading: 'In acqua',
        text: 'Nel lago entrano solo i bambini con il brevetto di nuoto, e mai senza un adulto sulla riva. Sui pedalò tutti indossano il giubbotto.',
      },
      {
        heading: 'Soldi in tasca',
        text: 'Venti euro bastano per un gelato e una cartolina. Quello che si perde non lo rimborsa nessuno.',
      },
      {
        heading: 'Quando qualcuno non rispetta le regole',
        text: 'Chi si allontana da solo o beve alcolici viene ripreso dai genitori il giorno stesso.',
      },
    ],
  },
  letter: {
    title: 'Lettera ai genitori',
    text: `Cari genitori,

a giugno la nostra classe va al lago per tre giorni. Ecco che cosa c’è da sapere.

## Date e prezzo

La gita dura da lunedì 14 a mercoledì 16 giugno. Costa 145 euro, compresi il treno, la casa e tutti i pasti. Vi preghiamo di versare la somma entro il 7 maggio.

## Un aiuto per il prezzo

È troppo per la vostra famiglia? Scrivete alla direzione. Il fondo della scuola paga allora la metà, e nessun altro lo viene a sapere.

## Che cosa mettere in borsa

Scarpe robuste, una giacca impermeabile, il costume, un asciugamano e una torcia. Preparate una sola borsa, che il bambino riesca a portare da solo.

## Iscrizione

Firmate il modulo e restituitelo entro il 23 aprile. Senza firma nessun bambino può partire.

## In caso di emergenza

Ci trovate giorno e notte allo 079 555 01 23.

## Il ritorno

Mercoledì alle 17.20 siamo di nuovo alla stazione. I bambini tornano a casa da soli soltanto se l’avete segnato sul modulo.`,
  },
  notes: {
    title: 'Appunti per l’organizzazione',
    text: `## Chi fa che cosa

La signora Keller prenota il treno. Il signor Brandt si occupa delle medicine e del pronto soccorso. La mamma di Ada viene come terza adulta.

## Se piove

Invece di camminare visitiamo il museo delle barche. Apre alle dieci; l’ingresso per tutto il gruppo costa 60 euro.

## L’escursione

Otto chilometri intorno al lago, con una pausa al vecchio mulino. Calcoliamo quattro ore.

## Le serate

Lunedì giochiamo nella sala. Martedì c’è il falò, se il vento lo permette.

## Ancora da decidere

- Chi prepara una torta per il treno?
- Basta una cassetta del pronto soccorso?`,
  },
  proposed: 'Chi paga se un bambino si ammala durante la gita scolastica?',
  questions: [
    ['Chi paga se un bambino si ammala e deve tornare a casa?', 'i genitori pagano il viaggio'],
    ['Che cosa succede se perdiamo il treno?', 'Chi perde il treno'],
    ['Entro quando bisogna pagare?', 'entro il 7 maggio'],
    ['Mia figlia può tenere il telefono?', 'tutti i telefoni stanno in una scatola'],
    ['Il prezzo è troppo alto per noi, c’è un aiuto?', 'Il fondo della scuola'],
    ['A che ora si spengono le luci?', 'si spengono le luci'],
    ['Devo mettere in valigia le lenzuola?', 'Lenzuola e coperte ci sono'],
    ['Che cosa si fa la sera?', 'c’è il falò'],
    ['Che numero chiamo in caso di emergenza?', '079 555 01 23'],
    ['Quanto è lunga l’escursione?', 'Otto chilometri'],
  ],
};
