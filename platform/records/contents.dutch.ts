/**
 * The Dutch translations of the hub's content, by English text. They cover what a member sees first. Most
 * long texts are not translated yet, and what members write stays in their own language.
 */
// prettier-ignore
export const contentsInDutch: Record<string, string> = {
  // Dutch titles and descriptions of courses.
  'First aid on the ward': 'Eerste hulp op de afdeling',
  'The first three minutes are yours': 'De eerste drie minuten zijn van jou',
  'A resident chokes, faints or bleeds, and help is minutes away. Learn what to do first, practise it with the cases of our own wards, and keep a calm head.':
    'Een bewoner verslikt zich, valt flauw of bloedt, en hulp is nog minuten weg. Leer wat je eerst doet, oefen met gevallen van onze eigen afdelingen en houd het hoofd koel.',
  'Living with dementia': 'Leven met dementie',
  'See the person, then the illness': 'Zie eerst de mens, dan de ziekte',
  'Why does she look for her mother every evening? Six short stories from the living room of a small home, each with what helped and what did not.':
    'Waarom zoekt ze elke avond haar moeder? Zes korte verhalen uit de woonkamer van een klein huis, telkens met wat hielp en wat niet.',
  'Medication without mistakes': 'Medicatie zonder fouten',
  'Five rights, every round': 'Vijf keer juist, elke ronde',
  'Most mistakes happen between two interruptions. Walk a medication round with us, find the weak spots in it, and take home a check that fits on a card.':
    'De meeste fouten gebeuren tussen twee onderbrekingen. Loop een medicatieronde met ons mee, vind de zwakke plekken en neem een controle mee die op een kaartje past.',
  'Care in the last phase of life': 'Zorg in de laatste levensfase',
  'Being there when nothing needs to be solved': 'Er zijn als er niets op te lossen valt',
  'Clean hands, every time': 'Schone handen, elke keer',
  'Twenty seconds that nobody sees': 'Twintig seconden die niemand ziet',
  'Infections travel on busy hands. See with a lamp what soap leaves behind, and find the five moments of your own round in which it counts.':
    'Infecties reizen mee op drukke handen. Zie met een lamp wat zeep achterlaat, en vind de vijf momenten in je eigen ronde waarop het telt.',

  // Dutch titles of course steps.
  'Before you kneel down': 'Voor je neerknielt',
  'Your own safety': 'Je eigen veiligheid',
  'Ten seconds of looking': 'Tien seconden kijken',
  'Hands that keep a heart going': 'Handen die een hart aan de gang houden',
  'The defibrillator in the corridor': 'De defibrillator in de gang',
  'What hangs on your ward?': 'Wat hangt er op jouw afdeling?',
  'Three quick questions': 'Drie snelle vragen',
  'When somebody chokes': 'Als iemand zich verslikt',
  'A case of your own': 'Een geval van jezelf',
  'When your hands shake': 'Als je handen trillen',
  'Your certificate': 'Je certificaat',
  'She looks for her mother': 'Ze zoekt haar moeder',
  'The man who packed every evening': 'De man die elke avond zijn koffer pakte',
  'Soap, water and a waltz': 'Zeep, water en een wals',
  'What the daughter could not say': 'Wat de dochter niet kon zeggen',
  'Your own story': 'Je eigen verhaal',
  'A round with eleven interruptions': 'Een ronde met elf onderbrekingen',
  'The five rights': 'Vijf keer juist',
  'Would you hand this out?': 'Zou jij dit uitdelen?',
  'What the lamp shows': 'Wat de lamp laat zien',
  'Five moments of a round': 'Vijf momenten van een ronde',

  // The Dutch text of the lesson that Noor, the demo user, opened last.
  'Kneel beside the chest, lock your elbows, and push down with your weight. Five centimetres, a hundred times a minute.':
    'Kniel naast de borstkas, strek je armen en duw met je gewicht. Vijf centimeter diep, honderd keer per minuut.',
  'Your hands': 'Je handen',
  'The heel of one hand on the middle of the chest, the other hand on top.': 'De hiel van je ene hand midden op de borstkas, de andere hand erop.',
  'Shoulders above your hands. Your weight does the work, not your arms.': 'Schouders boven je handen. Je gewicht doet het werk, niet je armen.',
  'Let the chest come up again each time. The heart fills while you let go.': 'Laat de borstkas telkens terugveren. Het hart vult zich terwijl je loslaat.',
  'Your rhythm': 'Je ritme',
  'Thirty compressions, two breaths. If you cannot or will not give breaths, leave them out and keep pushing: that is far better than a pause.':
    'Dertig compressies, twee beademingen. Kun of wil je niet beademen, blijf dan gewoon duwen: dat is veel beter dan een pauze.',
  'Change places every two minutes. You will think that you are not tired yet. You are.': 'Wissel elke twee minuten. Je zult denken dat je nog niet moe bent. Dat ben je wel.',
  '“A rib may crack. It heals. Go on.”': '“Een rib kan breken. Die geneest. Ga door.”',
  'Tomas, emergency nurse': 'Tomas, spoedverpleegkundige',
  'Have you ever had to do it? Your colleagues tell of it on the discussion board of this step.': 'Heb je het ooit moeten doen? Je collega’s vertellen erover in de discussie bij deze stap.',

  // Dutch texts of news articles.
  'Care in the last phase, taught on your own ward': 'Zorg in de laatste fase, geleerd op je eigen afdeling',
  'From this spring Ingrid comes to you: three mornings, eight colleagues, one table.': 'Vanaf deze lente komt Ingrid naar je toe: drie ochtenden, acht collega’s, één tafel.',
  'Nobody learns to sit with a dying person from a slide. So the course comes to the ward: three mornings in three weeks, with the people you work with and the residents you know.':
    'Niemand leert van een dia hoe je bij een stervende zit. Daarom komt de cursus naar de afdeling: drie ochtenden in drie weken, met je eigen collega’s en de bewoners die je kent.',
  'Teams of up to eight can ask for a place. ': 'Teams tot acht mensen kunnen een plaats vragen. ',
  'Homes that never took part go first.': 'Huizen die nog nooit meededen, gaan voor.',
  'The card for your medication round is here': 'Het kaartje voor je medicatieronde is er',
  'Five questions, the size of a badge. Print it, or ask the desk for a printed one.': 'Vijf vragen, zo groot als een badge. Druk het af, of vraag er een aan het onthaal.',
  'In the pilot, four wards caught twice as many mix-ups before the tablet reached the resident. None of them needed more time for the round.':
    'Tijdens de proef ontdekten vier afdelingen dubbel zoveel vergissingen voor de pil bij de bewoner was. Geen enkele had meer tijd nodig voor de ronde.',
  'You find the card in the library, under Protocols.': 'Je vindt het kaartje in de bibliotheek, bij Protocollen.',
  'A song for every morning': 'Een lied voor elke ochtend',
  'What happened when one living room began to sing while washing.': 'Wat er gebeurde toen één leefgroep begon te zingen bij het wassen.',
  'Thank you, night shift': 'Dank je wel, nachtdienst',
  'You asked for lessons that fit between two rounds. Here are the first four.': 'Jullie vroegen om lessen die tussen twee rondes passen. Hier zijn de eerste vier.',
  'We are forty homes now': 'We zijn nu met veertig huizen',
  'Welcome to the teams of Lindehof and De Brug.': 'Welkom aan de teams van Lindehof en De Brug.',

  // Dutch texts of events.
  'Pain that has no words': 'Pijn zonder woorden',
  'Ingrid Maesen shows three ways to see pain in people who cannot tell you.': 'Ingrid Maesen toont drie manieren om pijn te zien bij wie het je niet kan zeggen.',
  'Open evening at the academy': 'Open avond in de academie',
  'Soup, short lessons and the people behind them. Follow it from home if you like.': 'Soep, korte lessen en de mensen erachter. Je kunt ook thuis volgen.',
  'An afternoon of resuscitation': 'Een middag reanimatie',
  'Twelve places, six dolls, no slides.': 'Twaalf plaatsen, zes poppen, geen dia’s.',
  'Summer school': 'Zomerschool',
  'Three days by the sea, with eighty colleagues.': 'Drie dagen aan zee, met tachtig collega’s.',
  'Live from the night shift': 'Live vanuit de nachtdienst',
  'What do you do at three in the morning, alone with forty residents?': 'Wat doe je om drie uur ’s nachts, alleen met veertig bewoners?',
  'An evening with the families': 'Een avond met de families',
  'In the town hall, or on your own sofa: what sons and daughters want us to know.': 'In het gemeentehuis of in je eigen zetel: wat zonen en dochters ons willen vertellen.',
  'The rhythm of a heart': 'Het ritme van een hart',
  'Missed it? The recording is here.': 'Gemist? Hier staat de opname.',
  'Meet the new pill trolley': 'Maak kennis met de nieuwe medicatiekar',
  'Called off: the trolley is late.': 'Afgelast: de kar is te laat.',

  // Dutch names of tags, and Dutch texts about networks.
  Dementia: 'Dementie',
  'First aid': 'Eerste hulp',
  Medication: 'Medicatie',
  'Night shift': 'Nachtdienst',
  'For each other': 'Voor elkaar',
  'The corridor': 'De gang',
  'What you would tell a colleague between two doors.': 'Wat je een collega tussen twee deuren zou vertellen.',
  'Dementia circle': 'Kring dementie',
  'Cases, questions and small victories of the dementia coaches.': 'Gevallen, vragen en kleine overwinningen van de dementiecoaches.',
  'Emergency team': 'Noodteam',
  'For those who run towards the alarm.': 'Voor wie naar het alarm toe rent.',

  // Dutch names and descriptions of files and folders in the library.
  Protocols: 'Protocollen',
  'What we agreed on, on one page each.': 'Wat we afspraken, telkens op één blad.',
  'For the staff room door.': 'Voor op de deur van de teamkamer.',
  'The card for your medication round': 'Het kaartje voor je medicatieronde',
  'Right resident, right medicine, right dose, right time, right way.': 'Juiste bewoner, juist middel, juiste dosis, juiste tijd, juiste weg.',
  'Five blows, five thrusts, and who calls.': 'Vijf slagen, vijf stoten, en wie er belt.',
  'The national poison line': 'Het Antigifcentrum',
  'Open day and night. Have the package at hand when you call.': 'Dag en nacht bereikbaar. Houd de verpakking bij de hand als je belt.',

  // Dutch titles of the pages to which the menus link.
  'About the academy': 'Over de academie',
  'Who reads your exams': 'Wie je examens leest',
  'Come and learn with us': 'Kom met ons leren',
  'What others have asked': 'Wat anderen vroegen',
  'What is new': 'Wat is er nieuw',
  'Write to the desk': 'Schrijf naar het onthaal',
  'Your data': 'Je gegevens',
  'Our agreement': 'Onze afspraak',
  'What the app remembers': 'Wat de app onthoudt',
  'Who we are': 'Wie we zijn',
  'Where your data are': 'Waar je gegevens staan',
  'What a course cannot do': 'Wat een cursus niet kan',
  'What we ask of you in a course': 'Wat we in een cursus van je vragen',
  'Who sees your answers': 'Wie je antwoorden ziet',
}
