/**
 * Words that stand in every text, in six languages and plain letters. In a handful of memories they are as
 * rare as those that tell something.
 */
export const SMALL_WORDS: ReadonlySet<string> = new Set(
  `about after all also and any are because been but can could did does every for from get give has have her
  his how into its just like make may more most must need not now one only other our out please should some
  than that the their them then there these they this those too use very want was way were what when where
  which who why will with without would write you your
  aux avec avez bien car ces cette ceux comme comment dans des donc elle elles encore est etes etre fais
  faire faites faut ils les leur leurs mais mes moi moins mon nos notre nous ont par pas peu peut plait plus
  pour pourquoi quand que quel quelle qui quoi sans sera ses son sont sur tes toi ton tous tout toute tres
  une veux vos votre voudrais vous
  aber alle alles als auch auf aus bei bin bis bitte das dass dein dem den denn der des dich die dies diese
  dir doch ein eine einem einen einer eines fur gib habe haben hat hatte ich ihm ihn ihr ihre ist jede kann
  kein keine konnen konnte mach machen man mehr mein meine mich mir mit mochte muss nach nicht noch nur oder
  ohne sehr sein seine sich sie sind soll uber und uns unser unter vom von vor war warum was weil wenn wer
  werden wie wir wird will wurde zum zur
  alla alle anche che chi come con cosa cui dal dalla degli dei del della delle deve dove fai fare gli hai
  hanno lei loro lui mia mio molto nei nel nella noi non nostro ogni per perche piu poi puo puoi quale quando
  quello questa questo sei senza sia sono sua sui sul sulla suo tra tua tuo tutti tutto una uno voi vorrei
  algo algun alguna cada como cual cuando dame del desde donde ella ellas ellos entre era eres esa ese eso
  esta estas este esto estos hacer hay haz las los mas mis muy nada para pero por porque puede puedes que
  quien quiero ser sin sobre son sus tambien tiene tienes todo todos una unas uno unos usted
  aos com cada das dos ela ele eles essa esse esta este eu faz fazer isso isto mais mas meu minha muito nao
  nas nem nos nossa nosso onde para pela pelo por porque pode qual quando que quem quero sao sem ser seu sobre
  sua tambem tem todos uma umas uns voce`.split(/\s+/),
);
