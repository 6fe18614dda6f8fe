import { SUPPORTED_LOCALES, type Locale } from '@dovrane/ui/languages/locale.ts';

/**
 * Words that stand in every text and every question, in plain letters. In a handful of texts they are as rare as those
 * that tell something. One language's small word may say much in another, as "die" does.
 */
const SMALL_WORDS: Readonly<Record<Locale, ReadonlySet<string>>> = {
  en: listed(`a about after again all also always am an and any anybody anyone anything are as at be because been before
    being both but by can cannot could did do does doing don done each either else ever every everybody everyone
    everything few for from get gets give given go goes going got had has have having he her here hers him his how i if
    in into is isn it its just let like ll long make many may maybe me might mine more most much must my need needs never
    no nobody nor not nothing now of off often on once one only or other our ours out over own please really s same shall
    she should since so some somebody someone something still such t take tell than thank thanks that the their them then
    there these they thing things this those though to too under until up us use ve very want wants was way we were what
    when where whether which while who whom whose why will with without would write yes yet you your yours`),
  fr: listed(`a ai aller alors apres as au aucun aucune aussi autre autres aux avant avec avez avoir avons beaucoup bien
    c ca car ce ceci cela celle celles celui ces cet cette ceux chaque chez combien comme comment d dans de deja depuis
    des deux devez devoir doit doivent donc dont du elle elles en encore entre es est et etaient etait etant ete etes etre
    eux fais faire fait faites faut fois font ici il ils j je jusqu l la le les leur leurs lors lorsque lui m ma mais me
    meme memes merci mes mieux moi moins mon n ne ni non nos notre nous on ont ou par parce parfois pas pendant peu peut
    peuvent peux plait plus plusieurs pour pourquoi pouvez pouvoir pouvons pres puis puisque qu quand que quel quelle
    quelles quelqu quelque quelques quels qui quoi s sa sans savoir se sera seront ses si sinon soit sommes son sont sous
    suis sur t ta tant te tel telle tes toi ton toujours tous tout toute toutes tres trop tu un une va vais vers veut veux
    voici voila vont vos votre voudrais vous vraiment y`),
  de: listed(`ab aber alle allem allen aller alles als also am an andere anderen auch auf aus bei beim bekomme bekommt
    bereits bin bis bist bitte brauche braucht da dabei dafur damit danach danke dann daran darauf darf darfst darin
    darum das dass davon dazu dein deine dem den denn der des deshalb dich die dies diese diesem diesen dieser dieses dir
    doch dort du durch durfen ein eine einem einen einer eines einmal er erst es etwa etwas euch euer eure fur gab ganz
    geben gehen geht gern gib gibt habe haben hat hatte hatten hier hin ich ihm ihn ihnen ihr ihre ihrem ihren ihrer im
    immer in ins ist ja jede jedem jeden jeder jedes jemand jetzt kann kannst kein keine keinen keiner konnen konnte
    konnten lassen lasst mach machen macht mal man manche mehr mein meine meinem meinen meiner mich mir mit mochte moglich
    muss mussen nach nein nicht nichts nie niemand noch nun nur ob oder ohne schon sehr sei sein seine seinem seinen seiner
    seit selbst sich sie sind so sogar soll sollen sollte sonst tun uber um und uns unser unsere unserem unseren unserer
    unter viel viele vom von vor wann war ware waren warum was weil welche welchem welchen welcher welches wem wen wenig
    wenn wer werde werden wessen weshalb wie wieder wieso will wir wird wirklich wo wohin wohl wollen worden wurde wurden
    zu zum zur zwischen`),
  it: listed(`a abbiamo ad agli ai al alcuni all alla alle allo allora altri altro anche ancora anzi avere aver avete avra
    basta bene bisogna c che chi ci cio circa co come con cosa cosi cui d da dagli dai dal dall dalla dalle dallo davvero
    de degli dei del dell della delle dello deve devi devo devono di dopo dove dovere durante e ecco ed entro era erano
    essere fa fai fanno fare fatto fino fra gia gli grazie ha hai hanno ho i il in infatti invece io l la le lei li lo loro
    lui ma mai me meno mentre mi mia mie miei mio molti molto ne negli nei nel nell nella nelle nello nessun nessuno niente
    no noi non nostra nostri nostro o ogni ognuno oppure per perche pero piu po poco poi possiamo posso possono potere prego
    prima proprio puo puoi qual qualche qualcosa qualcuno quale quali quand quando quanta quante quanti quanto quel quella
    quelle quelli quello questa queste questi questo qui quindi sa se sei sempre senza si sia siamo siete solo sono sopra
    sotto sta stata stato su sua subito sue sugli sui sul sull sulla sulle suo suoi tra tu tua tue tuo tuoi tutta tutte
    tutti tutto un una uno va vi voi volta vorrei vostra vostri vostro vuole vuoi`),
  es: listed(`a ademas ahi ahora al algo alguien algun alguna algunas alguno algunos alli antes aqui asi aun aunque cada
    casi como con cual cuales cualquier cuando cuanta cuantas cuanto cuantos da dar de debe deben debo deja del demas dentro
    desde despues donde dos durante e el ella ellas ellos en entonces entre era eran eres es esa esas ese eso esos esta
    estaba estamos estan estar estas este esto estos estoy favor fin fue fuera gracias ha haber habia hace hacen hacer
    hacia haga hago han hasta hay haz he hemos incluso la las le les lo los luego mas me menos mi mia mientras mio mis misma
    mismo mucha muchas mucho muchos muy nada nadie ni ningun ninguna ninguno no nos nosotros nuestra nuestras nuestro
    nuestros nunca o os otra otras otro otros para pero poca poco podemos poder podria por porque pueda puede pueden puedes
    puedo pues que quien quienes quiere quiero sabe se sea segun ser si sido siempre sin sino sobre solo somos son soy su sus
    suya suyo tal tambien tampoco tan tanto te tendra tener tengo tenemos ti tiene tienen tienes toda todas todavia todo
    todos tras tu tus un una unas uno unos usted ustedes va vamos van vez voy y ya yo`),
  pt: listed(`a acerca agora ai ainda algo alguem algum alguma algumas alguns ali antes ao aos apenas aquela aquele aquilo
    aqui as assim ate bem cada ca com como cada da dao das de dela dele deles demais depois desde dessa desse desta deste
    deve devem devo disso do dois dos e ela elas ele eles em embora enquanto entao entre era eram essa essas esse esses
    esta estamos estao estar estas estava este estes esteja estou eu faca faco favor faz fazem fazer fica foi for foram ha
    haver havia isso isto ja la lhe lhes lo mais mas me mesma mesmo meu meus minha minhas muita muitas muito muitos na nada
    nao nas nela nele nem nenhum nenhuma nesta neste ninguem no nos nossa nossas nosso nossos num numa nunca o obrigada
    obrigado onde os ou outra outras outro outros para pela pelas pelo pelos perante pode podem podemos poder podia pois por
    porque posso pouca pouco preciso primeiro qual quais qualquer quando quanta quantas quanto quantos que quem quer quero
    saber se seja sem sempre sendo ser sera seu seus si sido so sob sobre sou sua suas tal talvez tambem tanto tao te tem
    temos tenha tenho ter teu teus ti tinha toda todas todo todos tu tua tudo um uma umas uns vai vamos vao vez voce voces
    vos vossa vosso vou`),
};

function listed(words: string): ReadonlySet<string> {
  return new Set(words.split(/\s+/));
}

/** The languages that some words may be in, by the small ones among them; without any, all of them. */
export function languagesOf(words: readonly string[]): Locale[] {
  const counts = SUPPORTED_LOCALES.map(
    (language) => words.filter((word) => isSmallWord(word, language)).length,
  );
  const most = Math.max(...counts);
  return SUPPORTED_LOCALES.filter((_, at) => counts[at] === most);
}

export const isSmallWord = (word: string, language: Locale) => SMALL_WORDS[language].has(word);
