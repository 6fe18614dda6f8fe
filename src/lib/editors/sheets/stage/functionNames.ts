/** What people mostly calculate with: how many values a function takes, and its names in the other languages. */
const TABLE = `
SUM          1-    SUMME              SOMME            SOMMA                SUMA                  SOMA
PRODUCT      1-    PRODUKT            PRODUIT          PRODOTTO             PRODUCTO              PRODUTO/MULT
SUMPRODUCT   1-    SUMMENPRODUKT      SOMMEPROD        MATR.SOMMA.PRODOTTO  SUMAPRODUCTO          SOMARPRODUTO
SUMIF        2-3   SUMMEWENN          SOMME.SI         SOMMA.SE             SUMAR.SI              SOMA.SE/SOMASE
SUMIFS       3-    SUMMEWENNS         SOMME.SI.ENS     SOMMA.PIÙ.SE         SUMAR.SI.CONJUNTO     SOMA.SE.S/SOMASES
AVERAGE      1-    MITTELWERT         MOYENNE          MEDIA                PROMEDIO              MÉDIA
AVERAGEIF    2-3   MITTELWERTWENN     MOYENNE.SI       MEDIA.SE             PROMEDIO.SI           MÉDIA.SE/MÉDIASE
MEDIAN       1-    MEDIAN             MEDIANE          MEDIANA              MEDIANA               MED
MIN          1-    MIN                MIN              MIN                  MIN                   MÍNIMO
MAX          1-    MAX                MAX              MAX                  MAX                   MÁXIMO
COUNT        1-    ANZAHL             NB               CONTA.NUMERI         CONTAR                CONTAR/CONT.NÚM
COUNTA       1-    ANZAHL2            NBVAL            CONTA.VALORI         CONTARA               CONTAR.VAL/CONT.VALORES
COUNTBLANK   1-1   ANZAHLLEEREZELLEN  NB.VIDE          CONTA.VUOTE          CONTAR.BLANCO         CONTAR.VAZIO/CONTAR.VAZIO
COUNTIF      2-2   ZÄHLENWENN         NB.SI            CONTA.SE             CONTAR.SI             CONTAR.SE/CONT.SE
COUNTIFS     2-    ZÄHLENWENNS        NB.SI.ENS        CONTA.PIÙ.SE         CONTAR.SI.CONJUNTO    CONTAR.SE.S/CONT.SES
ROUND        2-2   RUNDEN             ARRONDI          ARROTONDA            REDONDEAR             ARRED
ROUNDUP      2-2   AUFRUNDEN          ARRONDI.SUP      ARROTONDA.PER.ECC    REDONDEAR.MAS         ARRED.PARA.CIMA
ROUNDDOWN    2-2   ABRUNDEN           ARRONDI.INF      ARROTONDA.PER.DIF    REDONDEAR.MENOS       ARRED.PARA.BAIXO
ABS          1-1   ABS                ABS              ASS                  ABS                   ABS
INT          1-1   GANZZAHL           ENT              INT                  ENTERO                INT
MOD          2-2   REST               MOD              RESTO                RESIDUO/RESTO         RESTO/MOD
SQRT         1-1   WURZEL             RACINE           RADQ                 RAIZ                  RAIZQ/RAIZ
IF           2-3   WENN               SI               SE                   SI                    SE
IFERROR      2-2   WENNFEHLER         SIERREUR         SE.ERRORE            SI.ERROR              SE.ERRO/SEERRO
AND          1-    UND                ET               E                    Y                     E
OR           1-    ODER               OU               O                    O                     OU
NOT          1-1   NICHT              NON              NON                  NO                    NÃO
VLOOKUP      3-4   SVERWEIS           RECHERCHEV       CERCA.VERT           BUSCARV/CONSULTAV     PROCV
HLOOKUP      3-4   WVERWEIS           RECHERCHEH       CERCA.ORIZZ          BUSCARH/CONSULTAH     PROCH
XLOOKUP      3-6   XVERWEIS           RECHERCHEX       CERCA.X              BUSCARX               PROCX
INDEX        2-4   INDEX              INDEX            INDICE               INDICE                ÍNDICE
MATCH        2-3   VERGLEICH          EQUIV            CONFRONTA            COINCIDIR             CORRESP
TODAY        0-0   HEUTE              AUJOURDHUI       OGGI                 HOY                   HOJE
NOW          0-0   JETZT              MAINTENANT       ADESSO               AHORA                 AGORA
DATE         3-3   DATUM              DATE             DATA                 FECHA                 DATA
YEAR         1-1   JAHR               ANNEE            ANNO                 AÑO                   ANO
MONTH        1-1   MONAT              MOIS             MESE                 MES                   MÊS
DAY          1-1   TAG                JOUR             GIORNO               DIA                   DIA
WEEKDAY      1-2   WOCHENTAG          JOURSEM          GIORNO.SETTIMANA     DIASEM                DIA.SEMANA/DIA.DA.SEMANA
EDATE        2-2   EDATUM             MOIS.DECALER     DATA.MESE            FECHA.MES             DATAM
EOMONTH      2-2   MONATSENDE         FIN.MOIS         FINE.MESE            FIN.MES               FIMMÊS
WORKDAY      2-3   ARBEITSTAG         SERIE.JOUR.OUVRE GIORNO.LAVORATIVO    DIA.LAB               DIATRABALHO
LEFT         1-2   LINKS              GAUCHE           SINISTRA             IZQUIERDA             ESQUERDA
RIGHT        1-2   RECHTS             DROITE           DESTRA               DERECHA               DIREITA
LEN          1-1   LÄNGE              NBCAR            LUNGHEZZA            LARGO                 NÚM.CARACT
TEXT         2-2   TEXT               TEXTE            TESTO                TEXTO                 TEXTO
CONCATENATE  1-    VERKETTEN          CONCATENER       CONCATENA            CONCATENAR            CONCATENAR`;

const LANGUAGES = ['de', 'fr', 'it', 'es', 'pt'];

/** People leave accents out. */
const plain = (name: string) => name.toUpperCase().normalize('NFD').replaceAll(/\p{M}/gu, '');

const english = new Map<string, string>();
const counts = new Map<string, readonly [least: number, most: number]>();
for (const row of TABLE.trim().split('\n')) {
  const [name = '', count = '', ...others] = row.split(/\s+/);
  const [least = '', most = ''] = count.split('-');
  counts.set(name, [Number(least), most === '' ? Infinity : Number(most)]);
  for (const [at, names] of others.entries()) {
    for (const one of names.split('/')) english.set(`${LANGUAGES[at]} ${plain(one)}`, name);
  }
}

/** What files call the function that somebody names in their language; others stay as they are. */
export const functionName = (typed: string, locale: string): string =>
  english.get(`${locale.slice(0, 2)} ${plain(typed)}`) ?? typed;

/** Whether it takes so many values; of most functions, nobody here knows. */
export function takes(name: string, count: number): boolean {
  const [least, most] = counts.get(name.toUpperCase()) ?? [0, Infinity];
  return count >= least && count <= most;
}
