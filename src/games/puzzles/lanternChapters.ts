import type { Cell } from './grid';

export type LanternChapter = {
  chapter: number;
  size: number;
  parMoves: number;
  /** Made on a lit board, these taps give the puzzle; made again, they solve it. */
  seedTaps: readonly Cell[];
  titleEn: string;
  titleHi: string;
  storyEn: string;
  storyHi: string;
  factEn: string;
  factHi: string;
};

// biome-ignore format: a list of taps reads best on one line
export const LANTERN_CHAPTERS: readonly [LanternChapter, ...LanternChapter[]] = [
  {
    chapter: 1,
    size: 3,
    parMoves: 2,
    seedTaps: [[0, 1], [2, 1]],
    titleEn: 'Ch 1: Morning Calm Bit',
    titleHi: 'अध्याय 1: भोर का संतुलन',
    storyEn: 'Two rows of nodes are still asleep. Flip their bits to wake the sanctuary.',
    storyHi: 'बिंदुओं की दो पंक्तियां अभी सोई हैं। उनके बिट पलटकर सैंक्चुअरी को जगाएं।',
    factEn: 'A few minutes of morning daylight help set your body clock for the night.',
    factHi: 'सुबह की कुछ मिनट की धूप रात की नींद के लिए शरीर की घड़ी को सही रखती है।',
  },
  {
    chapter: 2,
    size: 3,
    parMoves: 3,
    seedTaps: [[0, 0], [1, 1], [2, 2]],
    titleEn: 'Ch 2: Corner Parity Gate',
    titleHi: 'अध्याय 2: कोना समता द्वार',
    storyEn: 'The gate opens when the parity along its diagonal is restored.',
    storyHi: 'विकर्ण की समता लौटते ही यह द्वार खुलता है।',
    factEn: 'Breathing out for longer than you breathe in helps your heartbeat slow down.',
    factHi: 'सांस लेने से ज़्यादा देर तक सांस छोड़ने से धड़कन धीमी होने में मदद मिलती है।',
  },
  {
    chapter: 3,
    size: 3,
    parMoves: 4,
    seedTaps: [[0, 0], [0, 2], [2, 0], [2, 2]],
    titleEn: 'Ch 3: Symmetric Cross Matrix',
    titleHi: 'अध्याय 3: सममित क्रॉस मैट्रिक्स',
    storyEn: 'A cross shines between four dim nodes. Bits flipped twice stay as they were.',
    storyHi: 'चार बुझे बिंदुओं के बीच एक क्रॉस चमक रहा है। दो बार पलटे बिट वैसे ही रहते हैं।',
    factEn: 'Gentle warmth on the lower belly relaxes the muscles that cause period cramps.',
    factHi: 'पेट के निचले हिस्से की हल्की सिकाई पीरियड की ऐंठन वाली मांसपेशियों को आराम देती है।',
  },
  {
    chapter: 4,
    size: 4,
    parMoves: 3,
    seedTaps: [[1, 1], [1, 2], [2, 2]],
    titleEn: 'Ch 4: The 4×4 Sanctuary Wing',
    titleHi: 'अध्याय 4: 4×4 सैंक्चुअरी कक्ष',
    storyEn: 'A wider wing has sixteen nodes, and its imbalance begins in the middle.',
    storyHi: 'इस बड़े कक्ष में सोलह बिंदु हैं, और असंतुलन बीच से शुरू होता है।',
    factEn: 'Vitamin C, such as lemon on your dal, helps your body absorb iron from plants.',
    factHi: 'विटामिन C, जैसे दाल पर नींबू, शरीर को शाकाहारी भोजन से आयरन सोखने में मदद करता है।',
  },
  {
    chapter: 5,
    size: 4,
    parMoves: 4,
    seedTaps: [[0, 1], [1, 3], [2, 0], [3, 2]],
    titleEn: 'Ch 5: Dual Orbit Circuit',
    titleHi: 'अध्याय 5: दोहरी कक्षा परिपथ',
    storyEn: 'Every bit is dark. Find the orbit that touches each node just once.',
    storyHi: 'हर बिट बुझा है। वह कक्षा खोजें जो हर बिंदु को बस एक बार छूती है।',
    factEn: 'A short walk or an easy stretch can lift your mood and ease period pain.',
    factHi: 'थोड़ी सैर या हल्की स्ट्रेचिंग मूड बेहतर कर सकती है और पीरियड का दर्द घटा सकती है।',
  },
  {
    chapter: 6,
    size: 4,
    parMoves: 5,
    seedTaps: [[0, 0], [0, 3], [1, 2], [2, 1], [3, 3]],
    titleEn: 'Ch 6: Melatonin Threshold',
    titleHi: 'अध्याय 6: मेलाटोनिन दहलीज',
    storyEn: 'Night gathers at the threshold. Balance the corner nodes with the inner bits.',
    storyHi: 'दहलीज पर रात उतर रही है। कोनों के बिंदुओं को भीतर के बिट से संतुलित करें।',
    factEn: 'Dim light in the evening lets your body release melatonin, its signal for sleep.',
    factHi: 'शाम की हल्की रोशनी में शरीर मेलाटोनिन बनाता है, जो नींद का संकेत है।',
  },
  {
    chapter: 7,
    size: 5,
    parMoves: 4,
    seedTaps: [[1, 1], [1, 3], [3, 1], [3, 3]],
    titleEn: 'Ch 7: The 5×5 Heart Citadel',
    titleHi: 'अध्याय 7: 5×5 हृदय दुर्ग',
    storyEn: 'Four chambers guard the heart of the citadel, and their bits overlap.',
    storyHi: 'चार कक्ष दुर्ग के हृदय की रक्षा करते हैं, और उनके बिट आपस में मिलते हैं।',
    factEn: 'Talking with someone you trust can soften stress on difficult days.',
    factHi: 'मुश्किल दिनों में किसी भरोसेमंद से बात करना तनाव कम कर सकता है।',
  },
  {
    chapter: 8,
    size: 5,
    parMoves: 5,
    seedTaps: [[0, 2], [2, 0], [2, 2], [2, 4], [4, 2]],
    titleEn: 'Ch 8: Sanctuary Crown Parity',
    titleHi: 'अध्याय 8: सैंक्चुअरी पूर्ण संतुलन',
    storyEn: 'The crown has four points and one centre. Bring all its nodes to parity.',
    storyHi: 'मुकुट के चार सिरे और एक केंद्र है। इसके सभी बिंदुओं में समता लाएं।',
    factEn: 'A few months of tracking show what is normal for you, and help your doctor too.',
    factHi: 'कुछ महीनों की ट्रैकिंग बताती है कि आपके लिए क्या सामान्य है, और इससे डॉक्टर को भी मदद मिलती है।',
  },
];
