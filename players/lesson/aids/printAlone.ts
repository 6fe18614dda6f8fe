/** For browsers that tell no end of printing. */
const LONGEST = 1500;

/** Prints the certificate alone, on one page across. Its style sheet goes by the mark on the root. */
export function printCertificate(): void {
  const root = document.documentElement;
  root.dataset['dvPrintingCert'] = '1';
  const page = document.createElement('style');
  page.dataset['dvCertPage'] = '1';
  page.textContent = '@page { size: A4 landscape !important; margin: 0 !important; }';
  document.head.append(page);
  const end = () => {
    window.removeEventListener('afterprint', end);
    page.remove();
    delete root.dataset['dvPrintingCert'];
  };
  window.addEventListener('afterprint', end);
  requestAnimationFrame(() => {
    window.print();
    setTimeout(end, LONGEST);
  });
}

/** The pages of some devices can't. */
export const canPrint = (): boolean => typeof window.print === 'function';
