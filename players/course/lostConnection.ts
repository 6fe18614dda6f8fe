const TEXTS: Readonly<Record<string, string>> = {
  de: 'Dieser Kurs ist nicht mit der Lernplattform verbunden. Öffnen Sie ihn dort noch einmal, damit Ihre Antworten gespeichert werden.',
  en: 'This course is not connected to its learning platform. Open it there again, so that your answers are saved.',
  es: 'Este curso no está conectado a su plataforma de aprendizaje. Vuelva a abrirlo allí para que se guarden sus respuestas.',
  fr: 'Ce cours n’est pas relié à sa plateforme d’apprentissage. Ouvrez-le de nouveau depuis celle-ci pour que vos réponses soient enregistrées.',
  it: 'Questo corso non è collegato alla sua piattaforma di apprendimento. Riaprirlo da lì, in modo che le risposte vengano salvate.',
  pt: 'Este curso não está ligado à sua plataforma de aprendizagem. Abra-o de novo a partir dela, para que as suas respostas sejam guardadas.',
};

let isShown = false;

/** Nobody should work through a whole course and learn only then that nothing of it has arrived. */
export function showLostConnection(): void {
  if (isShown) return;
  isShown = true;
  const language = document.documentElement.lang.slice(0, 2).toLowerCase();
  const notice = document.createElement('div');
  notice.setAttribute('role', 'alert');
  if (!(language in TEXTS)) notice.lang = 'en';
  notice.style.cssText =
    'position:fixed;inset:auto 0 0;z-index:2147483647;display:flex;gap:1rem;align-items:center;justify-content:center;padding:.5rem 1rem;background:#7f1d1d;color:#fff;font:1rem/1.4 system-ui,sans-serif';
  const close = document.createElement('button');
  close.textContent = 'OK';
  close.style.cssText =
    'min-width:2.75rem;min-height:2.75rem;border:1px solid;border-radius:.5rem;background:none;color:inherit;font:inherit;cursor:pointer';
  close.addEventListener('click', () => notice.remove());
  notice.append(TEXTS[language] ?? TEXTS['en'] ?? '', close);
  document.body.append(notice);
}
