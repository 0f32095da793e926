export type CipherTokenId = 'iron' | 'vitc' | 'magnesium' | 'omega3' | 'potassium' | 'b6';

export type CipherToken = {
  id: CipherTokenId;
  shortEn: string;
  nameEn: string;
  nameHi: string;
  colorHex: string;
  bgHex: string;
};

export const CIPHER_TOKENS: readonly CipherToken[] = [
  { id: 'iron', shortEn: 'Fe', nameEn: 'Iron', nameHi: 'आयरन', colorHex: '#E11D48', bgHex: '#FFE4E6' },
  { id: 'vitc', shortEn: 'Vit C', nameEn: 'Citrus C', nameHi: 'विटामिन C', colorHex: '#EA580C', bgHex: '#FFEDD5' },
  { id: 'magnesium', shortEn: 'Mg', nameEn: 'Magnesium', nameHi: 'मैग्नीशियम', colorHex: '#7C3AED', bgHex: '#EDE9FE' },
  { id: 'omega3', shortEn: 'Omega', nameEn: 'Omega-3', nameHi: 'ओमेगा-3', colorHex: '#0284C7', bgHex: '#E0F2FE' },
  { id: 'potassium', shortEn: 'K+', nameEn: 'Potassium', nameHi: 'पोटैशियम', colorHex: '#059669', bgHex: '#D1FAE5' },
  { id: 'b6', shortEn: 'B6', nameEn: 'Vit B6', nameHi: 'विटामिन B6', colorHex: '#D97706', bgHex: '#FEF3C7' },
];

export type CipherCase = {
  id: string;
  caseNumber: number;
  solution: readonly CipherTokenId[];
  titleEn: string;
  titleHi: string;
  storyEn: string;
  storyHi: string;
  clueEn: string;
  clueHi: string;
  scienceEn: string;
  scienceHi: string;
};

export const CIPHER_CASES: readonly CipherCase[] = [
  {
    id: 'case_heavy_flow',
    caseNumber: 1,
    solution: ['iron', 'vitc', 'potassium', 'magnesium'],
    titleEn: "Case 1: Meera's Day 2 Fatigue",
    titleHi: 'केस 1: मीरा की दूसरे दिन की थकान',
    storyEn: 'On day 2 of a heavy flow, Meera is worn out. Put four nutrients in order for her.',
    storyHi: 'भारी फ्लो के दूसरे दिन मीरा बहुत थकी है। उसके लिए चार पोषक तत्व क्रम में रखें।',
    clueEn: 'Logic Clue: Replace what was lost, help absorb it, balance fluids, then relax; no Omega-3 or B6.',
    clueHi: 'तर्क संकेत: कमी पूरी करें, उसे सोखने में मदद करें, पानी संतुलित करें, फिर आराम दें; ओमेगा-3 और B6 नहीं हैं।',
    scienceEn: 'Iron replaces what bleeding takes, and vitamin C helps the body absorb it.',
    scienceHi: 'आयरन रक्तस्राव से हुई कमी पूरी करता है, और विटामिन C उसे सोखने में मदद करता है।',
  },
  {
    id: 'case_cramps',
    caseNumber: 2,
    solution: ['omega3', 'b6', 'magnesium', 'magnesium'],
    titleEn: "Case 2: Anjali's Evening Cramps",
    titleHi: 'केस 2: अंजलि की शाम की ऐंठन',
    storyEn: "Cramps spoil Anjali's evenings. Find the sequence that soothes them.",
    storyHi: 'ऐंठन अंजलि की शामें बिगाड़ देती है। राहत देने वाला क्रम खोजें।',
    clueEn: 'Logic Clue: Calm inflammation, add a B vitamin, then relax the muscles twice; no iron.',
    clueHi: 'तर्क संकेत: सूजन शांत करें, एक B विटामिन जोड़ें, फिर मांसपेशियों को दो बार आराम दें; आयरन नहीं है।',
    scienceEn: 'Omega-3 fats and magnesium may make cramps milder.',
    scienceHi: 'ओमेगा-3 और मैग्नीशियम ऐंठन को हल्का कर सकते हैं।',
  },
  {
    id: 'case_bloating',
    caseNumber: 3,
    solution: ['potassium', 'b6', 'magnesium', 'omega3'],
    titleEn: "Case 3: Kavya's Bloating Before Her Period",
    titleHi: 'केस 3: पीरियड से पहले काव्या का पेट फूलना',
    storyEn: 'Kavya feels puffy and heavy before her period. Find the order that lightens her days.',
    storyHi: 'पीरियड से पहले काव्या को सूजन और भारीपन लगता है। उसे हल्का करने वाला क्रम खोजें।',
    clueEn:
      'Logic Clue: Balance fluids first, a vitamin comes before the relaxing mineral, a healthy fat last; no iron or vitamin C.',
    clueHi: 'तर्क संकेत: पहले पानी का संतुलन, आराम देने वाले खनिज से पहले विटामिन, अंत में अच्छी वसा; आयरन और विटामिन C नहीं हैं।',
    scienceEn: 'Potassium helps the body shed extra salt and the water it holds.',
    scienceHi: 'पोटैशियम शरीर से अतिरिक्त नमक और उससे रुका पानी निकालने में मदद करता है।',
  },
  {
    id: 'case_luteal_sleep',
    caseNumber: 4,
    solution: ['magnesium', 'b6', 'omega3', 'magnesium'],
    titleEn: "Case 4: Farah's 2 AM Restlessness",
    titleHi: 'केस 4: रात 2 बजे फ़राह की बेचैनी',
    storyEn: 'Late in her luteal phase, Farah lies awake at 2 AM. Find the sequence that helps her rest.',
    storyHi: 'ल्यूटियल चरण के अंत में फ़राह रात 2 बजे जागती रहती है। उसे आराम देने वाला क्रम खोजें।',
    clueEn: 'Logic Clue: The same calming mineral opens and closes, with a B vitamin and then a healthy fat between.',
    clueHi: 'तर्क संकेत: शुरू और अंत में एक ही शांत करने वाला खनिज है, बीच में B विटामिन और फिर अच्छी वसा।',
    scienceEn: 'Magnesium supports relaxation, and the body needs B6 to make melatonin.',
    scienceHi: 'मैग्नीशियम आराम में मदद करता है, और मेलाटोनिन बनाने के लिए शरीर को B6 चाहिए।',
  },
  {
    id: 'case_post_period',
    caseNumber: 5,
    solution: ['iron', 'vitc', 'omega3', 'vitc'],
    titleEn: "Case 5: Simran's Strength After Her Period",
    titleHi: 'केस 5: पीरियड के बाद सिमरन की ताकत',
    storyEn: "Simran's period is over, but her strength is not back yet. Put her recovery in order.",
    storyHi: 'सिमरन का पीरियड खत्म हो गया, पर ताकत अभी नहीं लौटी। उसकी रिकवरी का क्रम बनाएं।',
    clueEn: 'Logic Clue: Rebuild the blood first, then its helper stands on both sides of a healthy fat; no magnesium.',
    clueHi: 'तर्क संकेत: पहले खून बनाएं, फिर उसका सहायक अच्छी वसा के दोनों ओर आता है; मैग्नीशियम नहीं है।',
    scienceEn: "Iron eaten with vitamin C refills the body's stores more readily.",
    scienceHi: 'विटामिन C के साथ खाया आयरन शरीर का भंडार आसानी से भरता है।',
  },
  {
    id: 'case_ovulation_glow',
    caseNumber: 6,
    solution: ['omega3', 'potassium', 'b6', 'magnesium'],
    titleEn: "Case 6: Tara's Mid-Cycle Clarity",
    titleHi: 'केस 6: चक्र के मध्य में तारा की एकाग्रता',
    storyEn: 'Tara wants a clear head for a busy week at mid-cycle. Find the sequence that supports her.',
    storyHi: 'चक्र के बीच के व्यस्त हफ़्ते में तारा साफ़ दिमाग चाहती है। उसका साथ देने वाला क्रम खोजें।',
    clueEn: 'Logic Clue: Feed the brain, balance fluids, add a B vitamin and end calmly; nothing repeats.',
    clueHi: 'तर्क संकेत: दिमाग को पोषण दें, पानी संतुलित करें, B विटामिन जोड़ें और शांति से खत्म करें; कुछ दोहराया नहीं है।',
    scienceEn: 'Omega-3 fats, potassium and B6 all support healthy nerves.',
    scienceHi: 'ओमेगा-3, पोटैशियम और B6 तंत्रिकाओं को स्वस्थ रखने में मदद करते हैं।',
  },
];
