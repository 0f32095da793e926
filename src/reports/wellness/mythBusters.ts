/**
 * Holds the texts of the myth cards, English and Hindi side by side in each entry. The type spells
 * out seven required string keys: id, tagEn, tagHi, mythEn, mythHi, factEn and factHi, so an entry
 * that lacks a translation does not compile. MythSection draws the entries and picks one language
 * per card. The picked tag, myth and fact are also what a shared story carries, so a change of
 * wording here changes both.
 */
export type MythBuster = Record<'id' | `${'tag' | 'myth' | 'fact'}${'En' | 'Hi'}`, string>;

/**
 * The order here is the order on the page. An id must be unique because it is the React key, but
 * it is not shown and need not match the text: 'warm_drinks' holds the myth about severe pain.
 * Write myth and fact as bare sentences, since the card adds the prefixes.
 */
export const MYTH_BUSTERS: MythBuster[] = [
  {
    id: 'pcos_periods',
    tagEn: 'PCOS & Cycles',
    tagHi: 'पीसीओएस और चक्र',
    mythEn: 'There is no point in tracking periods that are irregular.',
    mythHi: 'पीरियड अनियमित हों, तो उन्हें ट्रैक करने का कोई फ़ायदा नहीं।',
    factEn:
      'That is when a record helps most. Your dates and symptoms help a doctor find the cause, which may or may not be PCOS.',
    factHi:
      'रिकॉर्ड तभी सबसे ज़्यादा काम आता है। तारीखों और लक्षणों से डॉक्टर को कारण समझने में मदद मिलती है, जो पीसीओएस भी हो सकता है और कुछ और भी।',
  },
  {
    id: 'warm_drinks',
    tagEn: 'Cramps & Care',
    tagHi: 'क्रैम्प्स और देखभाल',
    mythEn: 'Severe period pain is normal and just has to be endured.',
    mythHi: 'पीरियड का तेज़ दर्द सामान्य है और उसे सहना ही पड़ता है।',
    factEn:
      'Warmth, a warm drink and rest can ease mild period cramps. Pain that keeps you from school, work or sleep is a reason to see a gynaecologist.',
    factHi:
      'सिकाई, गर्म पेय और आराम से पीरियड की हल्की ऐंठन कम हो सकती है। दर्द से पढ़ाई, काम या नींद रुके, तो स्त्री रोग विशेषज्ञ को दिखाएं।',
  },
  {
    id: 'fertile_window',
    tagEn: 'Fertility',
    tagHi: 'फर्टिलिटी',
    mythEn: 'Every woman ovulates on day 14.',
    mythHi: 'हर महिला का ओव्यूलेशन 14वें दिन ही होता है।',
    factEn:
      'Ovulation comes about two weeks before the next period, so its day shifts with the length of your cycle. A predicted date is not birth control.',
    factHi:
      'ओव्यूलेशन अगले पीरियड से लगभग दो हफ़्ते पहले होता है, इसलिए उसका दिन चक्र की लंबाई के साथ बदलता है। अनुमानित तारीख गर्भनिरोध का तरीका नहीं है।',
  },
  {
    id: 'exercise_period',
    tagEn: 'Fitness',
    tagHi: 'फिटनेस',
    mythEn: 'You should not exercise during your period.',
    mythHi: 'पीरियड के दौरान व्यायाम नहीं करना चाहिए।',
    factEn: 'Exercise is safe for most women, and can ease cramps and lift your mood. Go at the pace that feels right.',
    factHi: 'ज़्यादातर महिलाओं के लिए व्यायाम सुरक्षित है, और इससे ऐंठन कम और मूड बेहतर हो सकता है। उतना ही करें जितना अच्छा लगे।',
  },
  {
    id: 'iron_fatigue',
    tagEn: 'Nutrition',
    tagHi: 'पोषण',
    mythEn: 'Feeling drained during your period is just laziness.',
    mythHi: 'पीरियड में थकान महसूस होना बस आलस है।',
    factEn:
      'Bleeding costs iron, and low iron can leave you tired. Eat pulses and leafy greens, and ask a doctor about a blood test if the tiredness lasts.',
    factHi:
      'खून के साथ आयरन भी जाता है, और उसकी कमी से थकान हो सकती है। दालें और हरी सब्ज़ियां खाएं, और थकान बनी रहे तो डॉक्टर से खून की जांच के बारे में पूछें।',
  },
];
