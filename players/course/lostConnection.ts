interface Texts {
  lost: string;
  goOn: string;
}

const ENGLISH: Texts = {
  lost: 'This course is not connected to its learning platform. Open it there again, so that your answers are saved.',
  goOn: 'Continue anyway',
};
const TEXTS: Readonly<Record<string, Texts>> = {
  de: {
    lost: 'Dieser Kurs ist nicht mit der Lernplattform verbunden. Öffnen Sie ihn dort noch einmal, damit Ihre Antworten gespeichert werden.',
    goOn: 'Trotzdem fortfahren',
  },
  en: ENGLISH,
  es: {
    lost: 'Este curso no está conectado a su plataforma de aprendizaje. Vuelva a abrirlo allí para que se guarden sus respuestas.',
    goOn: 'Continuar de todos modos',
  },
  fr: {
    lost: 'Ce cours n’est pas relié à sa plateforme d’apprentissage. Ouvrez-le de nouveau depuis celle-ci pour que vos réponses soient enregistrées.',
    goOn: 'Continuer quand même',
  },
  it: {
    lost: 'Questo corso non è collegato alla sua piattaforma di apprendimento. Riaprirlo da lì, in modo che le risposte vengano salvate.',
    goOn: 'Continua comunque',
  },
  pt: {
    lost: 'Este curso não está ligado à sua plataforma de aprendizagem. Abra-o de novo a partir dela, para que as suas respostas sejam guardadas.',
    goOn: 'Continuar mesmo assim',
  },
};

const LOOK = `color-scheme: light dark; box-sizing: border-box; width: min(26rem, 100% - 2rem); padding: 1.5rem;
  border: 1px solid GrayText; border-radius: 1rem; font: 1rem/1.5 system-ui, sans-serif`;

let isTold = false;

/**
 * Nobody should work through a whole course and learn only then that nothing of it has arrived. Resolves when somebody goes on;
 * it is said once.
 */
export async function tellLostConnection(): Promise<void> {
  if (isTold) return;
  isTold = true;
  const language = document.documentElement.lang.slice(0, 2).toLowerCase();
  const { lost, goOn } = TEXTS[language] ?? ENGLISH;
  const dialog = document.createElement('dialog');
  dialog.lang = language in TEXTS ? language : 'en';
  dialog.role = 'alertdialog';
  dialog.ariaLabel = lost;
  dialog.style.cssText = LOOK;
  const words = document.createElement('p');
  words.textContent = lost;
  words.style.marginTop = '0';
  const button = document.createElement('button');
  button.textContent = goOn;
  button.style.cssText = 'min-height: 2.75rem; padding: 0 1rem; font: inherit';
  button.addEventListener('click', () => dialog.close());
  dialog.append(words, button);
  document.documentElement.append(dialog);
  dialog.showModal();
  await new Promise((resolve) => dialog.addEventListener('close', resolve, { once: true }));
  dialog.remove();
}
