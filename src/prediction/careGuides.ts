import type { CyclePhase, PartnerCareGuide } from './types';

export const CARE_GUIDES: Record<CyclePhase, PartnerCareGuide> = {
  menstrual: {
    summary: 'Energy is lower and cramps or fatigue are common. Comfort and rest matter most.',
    summaryHi: 'ऊर्जा कम रहती है और ऐंठन या थकान आम है। इस समय आराम सबसे ज़रूरी है।',
    quickActions: [
      'Offer a warm heating pad or hot water bottle',
      'Prepare warm ginger, ajwain, or chamomile tea',
      'Take over physically tiring chores today',
    ],
    quickActionsHi: [
      'हीटिंग पैड या गर्म पानी की बोतल दें',
      'अदरक, अजवाइन या कैमोमाइल की गर्म चाय बनाएं',
      'आज थकाने वाले काम खुद संभाल लें',
    ],
    avoidNote: 'Avoid scheduling strenuous outings or rushing her.',
    avoidNoteHi: 'थकाने वाली सैर की योजना न बनाएं और उनसे जल्दबाज़ी न कराएं।',
  },
  follicular: {
    summary: 'Estrogen is rising—focus, optimism, and physical energy are picking up.',
    summaryHi: 'एस्ट्रोजन बढ़ रहा है—एकाग्रता, उत्साह और शारीरिक ऊर्जा लौट रही है।',
    quickActions: [
      'Plan an evening walk or light outdoor activity together',
      'Support her new ideas or personal goals',
      'Keep healthy snacks and hydration handy',
    ],
    quickActionsHi: [
      'साथ में शाम की सैर या बाहर किसी हल्की गतिविधि की योजना बनाएं',
      'उनके नए विचारों और लक्ष्यों में साथ दें',
      'पौष्टिक नाश्ता और पानी पास रखें',
    ],
    avoidNote: 'Great window for open conversations and shared plans.',
    avoidNoteHi: 'खुलकर बात करने और साथ योजनाएं बनाने का अच्छा समय है।',
  },
  ovulatory: {
    summary: 'Peak vitality and confidence window. Fertility is at its highest.',
    summaryHi: 'ऊर्जा और आत्मविश्वास चरम पर हैं। गर्भधारण की संभावना सबसे अधिक है।',
    quickActions: [
      'Be present and plan quality time together',
      'Keep water and fresh fruit accessible',
      'Check in gently on how she feels',
    ],
    quickActionsHi: ['साथ रहें और एक-दूसरे के लिए समय निकालें', 'पानी और ताज़े फल पास रखें', 'प्यार से पूछें कि वे कैसा महसूस कर रही हैं'],
    avoidNote: 'Be mindful of contraception or conception goals if applicable.',
    avoidNoteHi: 'लागू हो तो गर्भनिरोध या गर्भधारण की अपनी योजना का ध्यान रखें।',
  },
  pms: {
    summary: 'Pre-menstrual sensitivity, bloating, or mood shifts can appear.',
    summaryHi: 'पीरियड से पहले संवेदनशीलता, पेट फूलना या मूड में बदलाव हो सकते हैं।',
    quickActions: [
      'Be extra patient, calm, and reassuring',
      'Bring her favorite comfort snack or dark chocolate',
      'Listen without trying to "fix" every feeling',
    ],
    quickActionsHi: [
      'थोड़ा और धैर्य रखें, शांत रहें और भरोसा दें',
      'उनका पसंदीदा नाश्ता या डार्क चॉकलेट लाएं',
      'हर भावना को "ठीक" करने की कोशिश किए बिना सुनें',
    ],
    avoidNote: 'Avoid unnecessary arguments or dismissive remarks.',
    avoidNoteHi: 'बेवजह की बहस और उनकी बात को टालने से बचें।',
  },
  luteal: {
    summary: 'Progesterone is dominant—she may prefer calmer, cozy routines.',
    summaryHi: 'प्रोजेस्टेरोन प्रभावी है—उन्हें शांत और आरामदायक दिनचर्या अच्छी लग सकती है।',
    quickActions: [
      'Help keep evenings calm and low-stress',
      'Encourage good sleep and hydration',
      'Share a relaxing movie or quiet walk',
    ],
    quickActionsHi: [
      'शामें शांत और तनावमुक्त रखने में मदद करें',
      'अच्छी नींद और पर्याप्त पानी के लिए प्रोत्साहित करें',
      'साथ में हल्की-फुल्की फ़िल्म देखें या टहलने जाएं',
    ],
    avoidNote: 'Respect her need for quiet downtime.',
    avoidNoteHi: 'उन्हें शांति से आराम करने का समय दें।',
  },
};
