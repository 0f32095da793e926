export type Cycle2048Tier = {
  value: number;
  labelEn: string;
  labelHi: string;
  bgHex: string;
  textHex: string;
  factEn: string;
  factHi: string;
};

/** By the value of a tile. A tile above 2048 has no tier. */
export const CYCLE_2048_TIERS: Record<number, Cycle2048Tier> = {
  2: {
    value: 2,
    labelEn: 'Rest',
    labelHi: 'विश्राम',
    bgHex: '#FCE7F3',
    textHex: '#9D174D',
    factEn: 'Extra rest on your first period days is care, not laziness.',
    factHi: 'पीरियड के पहले दिनों में ज़्यादा आराम करना देखभाल है, आलस नहीं।',
  },
  4: {
    value: 4,
    labelEn: 'Water',
    labelHi: 'जल',
    bgHex: '#E0F2FE',
    textHex: '#0369A1',
    factEn: 'Drinking enough water can ease headaches and bloating.',
    factHi: 'पर्याप्त पानी पीने से सिरदर्द और पेट फूलने में राहत मिल सकती है।',
  },
  8: {
    value: 8,
    labelEn: 'Follicle',
    labelHi: 'फॉलिकल',
    bgHex: '#FEF3C7',
    textHex: '#B45309',
    factEn: 'Several follicles start to grow in each cycle, and usually one releases an egg.',
    factHi: 'हर चक्र में कई फॉलिकल बढ़ने लगते हैं, और आमतौर पर एक से अंडा निकलता है।',
  },
  16: {
    value: 16,
    labelEn: 'Estrogen',
    labelHi: 'एस्ट्रोजन',
    bgHex: '#FBCFE8',
    textHex: '#831843',
    factEn: 'Rising estrogen rebuilds the lining of the womb after a period.',
    factHi: 'पीरियड के बाद बढ़ता एस्ट्रोजन गर्भाशय की परत को फिर से बनाता है।',
  },
  32: {
    value: 32,
    labelEn: 'Bloom',
    labelHi: 'ब्लूम',
    bgHex: '#DDD6FE',
    textHex: '#5B21B6',
    factEn: 'Many women feel most energetic in the days before ovulation.',
    factHi: 'कई महिलाएं ओव्यूलेशन से पहले के दिनों में सबसे ज़्यादा ऊर्जा महसूस करती हैं।',
  },
  64: {
    value: 64,
    labelEn: 'Ovulate',
    labelHi: 'ओव्यूलेट',
    bgHex: '#E11D48',
    textHex: '#FFFFFF',
    factEn: 'Ovulation comes about two weeks before the next period.',
    factHi: 'ओव्यूलेशन अगले पीरियड से लगभग दो हफ़्ते पहले होता है।',
  },
  128: {
    value: 128,
    labelEn: 'Luteal',
    labelHi: 'ल्यूटियल',
    bgHex: '#7C3AED',
    textHex: '#FFFFFF',
    factEn: 'After ovulation, progesterone raises your resting temperature a little.',
    factHi: 'ओव्यूलेशन के बाद प्रोजेस्टेरोन शरीर का तापमान थोड़ा बढ़ा देता है।',
  },
  256: {
    value: 256,
    labelEn: 'Iron+',
    labelHi: 'आयरन+',
    bgHex: '#059669',
    textHex: '#FFFFFF',
    factEn: 'Lentils and leafy greens help replace the iron lost in a period.',
    factHi: 'दालें और हरी पत्तेदार सब्ज़ियां पीरियड में घटे आयरन की भरपाई में मदद करती हैं।',
  },
  512: {
    value: 512,
    labelEn: 'Calm Mg',
    labelHi: 'मैग्नीशियम',
    bgHex: '#0284C7',
    textHex: '#FFFFFF',
    factEn: 'Magnesium from nuts and seeds helps muscles relax.',
    factHi: 'मेवों और बीजों का मैग्नीशियम मांसपेशियों को आराम देने में मदद करता है।',
  },
  1024: {
    value: 1024,
    labelEn: 'Harmony',
    labelHi: 'संतुलन',
    bgHex: '#D97706',
    textHex: '#FFFFFF',
    factEn: 'Regular sleep, meals and movement support a steady cycle.',
    factHi: 'नियमित नींद, भोजन और व्यायाम चक्र को स्थिर रखने में मदद करते हैं।',
  },
  2048: {
    value: 2048,
    labelEn: 'Sanctuary',
    labelHi: 'सैंक्चुअरी',
    bgHex: '#BE123C',
    textHex: '#FFFFFF',
    factEn: 'Knowing your own rhythm makes a change easier to notice.',
    factHi: 'अपनी लय जानने से कोई भी बदलाव पहचानना आसान हो जाता है।',
  },
};

export type Cycle2048Chapter = {
  chapterNo: number;
  unlockTile: number;
  titleEn: string;
  titleHi: string;
  narrativeEn: string;
  narrativeHi: string;
  takeawayEn: string;
  takeawayHi: string;
};

export const CYCLE_2048_STORY: readonly [Cycle2048Chapter, ...Cycle2048Chapter[]] = [
  {
    chapterNo: 1,
    unlockTile: 2,
    titleEn: 'Dawn in the Quiet Garden',
    titleHi: 'शांत बगीचे की भोर',
    narrativeEn: 'It is day 1, and the garden lies still under the first light.',
    narrativeHi: 'आज पहला दिन है, और बगीचा भोर की रोशनी में शांत लेटा है।',
    takeawayEn: 'Keep your highest tile in one corner.',
    takeawayHi: 'अपनी सबसे बड़ी टाइल को एक कोने में रखें।',
  },
  {
    chapterNo: 2,
    unlockTile: 16,
    titleEn: 'Rising Estrogen Tide',
    titleHi: 'एस्ट्रोजन की नई ऊर्जा',
    narrativeEn: 'The stream fills again, and new shoots rise along its banks.',
    narrativeHi: 'धारा फिर से भरने लगती है, और किनारों पर नई कोंपलें फूटती हैं।',
    takeawayEn: 'Estrogen climbs from the end of a period until ovulation.',
    takeawayHi: 'पीरियड के अंत से ओव्यूलेशन तक एस्ट्रोजन बढ़ता है।',
  },
  {
    chapterNo: 3,
    unlockTile: 32,
    titleEn: 'Lanterns Before Ovulation',
    titleHi: 'ओव्यूलेशन से पहले का प्रकाश',
    narrativeEn: 'One by one, lanterns light the path to the heart of the garden.',
    narrativeHi: 'एक-एक करके लालटेनें बगीचे के बीच तक का रास्ता रोशन करती हैं।',
    takeawayEn: 'The fertile window opens about five days before ovulation.',
    takeawayHi: 'उर्वर दिन ओव्यूलेशन से लगभग पांच दिन पहले शुरू होते हैं।',
  },
  {
    chapterNo: 4,
    unlockTile: 64,
    titleEn: 'The Golden Ovulation Bridge',
    titleHi: 'स्वर्णिम ओव्यूलेशन सेतु',
    narrativeEn: 'A golden bridge spans the stream, and the whole garden is in flower.',
    narrativeHi: 'धारा पर एक सुनहरा पुल है, और पूरा बगीचा खिल उठा है।',
    takeawayEn: 'An egg lives for about a day after its release.',
    takeawayHi: 'निकलने के बाद अंडा लगभग एक दिन जीवित रहता है।',
  },
  {
    chapterNo: 5,
    unlockTile: 128,
    titleEn: 'The Warm Luteal Harbor',
    titleHi: 'ल्यूटियल शांति विश्राम',
    narrativeEn: 'Beyond the bridge, the evening is warm and the boats come home.',
    narrativeHi: 'पुल के पार शाम गुनगुनी है और नावें घर लौट रही हैं।',
    takeawayEn: 'The luteal phase usually lasts 11 to 17 days.',
    takeawayHi: 'ल्यूटियल चरण आमतौर पर 11 से 17 दिन का होता है।',
  },
  {
    chapterNo: 6,
    unlockTile: 256,
    titleEn: 'Master of the Sanctuary Cycle',
    titleHi: 'संपूर्ण चक्र गुरु',
    narrativeEn: 'From the hilltop you see the whole sanctuary, each season in its place.',
    narrativeHi: 'पहाड़ी से पूरा बगीचा दिखता है, हर मौसम अपनी जगह पर।',
    takeawayEn: 'Fill the row of your highest tile, so that it stays in its corner.',
    takeawayHi: 'सबसे बड़ी टाइल वाली पंक्ति भरी रखें, ताकि वह अपने कोने में टिकी रहे।',
  },
];

export function getCycle2048Chapter(highestTile: number): Cycle2048Chapter {
  return CYCLE_2048_STORY.filter(({ unlockTile }) => unlockTile <= highestTile).at(-1) ?? CYCLE_2048_STORY[0];
}
