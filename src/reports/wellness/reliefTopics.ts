/*
 * Holds the advice for the relief topics in English and Hindi, and a separate cramps entry for a
 * pregnancy. The key list comes first: the type of a topic key derives from it, and the main table
 * must have an entry for each key in each language. TopicTabs and TopicSheet walk the list and
 * read category and icon from the table; the chosen key then leads TopicCard to the full entry.
 * There the pregnancy entry takes the place of the everyday cramps entry, whose warm compress
 * contradicts the advice to use no heat before a doctor has seen her.
 */
import { Coffee, Flame, Heart, Moon, Shield, Sparkles } from 'lucide-react-native';
import type { AppLanguage } from '@/storage/types';
import type { IconComponent } from '@/ui/display/Icon';

/**
 * The order here is the order of the tabs and of the rows in the sheet. Without "as const" the
 * elements would be plain strings, TopicKey would widen to string, and a missing or misspelt topic
 * in the table would no longer be caught. A new key does not compile until RELIEF_TOPICS has its
 * entry in both languages; after that it appears in the tabs and the sheet without further
 * changes.
 */
export const TOPIC_KEYS = ['cramps', 'pms', 'bloating', 'pcos', 'acne', 'selfcare'] as const;

/**
 * Indexing the tuple type with number gives the union of its elements: 'cramps' | 'pms' |
 * 'bloating' and so on.
 */
export type TopicKey = (typeof TOPIC_KEYS)[number];

/**
 * A tuple of fixed length, so a list with two or four items does not compile.
 */
type Three<Item> = [Item, Item, Item];

/**
 * The everyday table and the pregnancy entry share this shape, which lets TopicCard swap one for
 * the other. The tabs and the sheet read the everyday table even in a pregnancy, so the category
 * of the pregnancy entry repeats the same word, "Cramps" in English.
 */
export type ReliefTopic = {
  title: string;
  /** The label of the topic's chip. */
  category: string;
  /**
   * The small line above the title. The card sets it in capitals by style, which has no effect on
   * Hindi script. In the pregnancy entry it carries the warning to see a doctor at once.
   */
  subCategory: string;
  /**
   * The component itself, not a drawn element, because the chip, the sheet row and the card's tile
   * each draw it in their own way. It is given once per language, so both entries of a topic must
   * name the same icon, or it would change with the language.
   */
  icon: IconComponent;
  desc: string;
  /**
   * Shown as steps 1 to 3, so the order counts. In five of the six everyday topics the third tip
   * says when to see a doctor, 'selfcare' being the exception; keep that tip when the wording
   * changes, in both languages. The texts must differ from each other, since each is the React key
   * of its row.
   */
  tips: Three<string>;
  /**
   * Either exactly three or none; one or two do not compile. The empty list is a real choice and
   * not a gap: TopicCard tests the length and then leaves out the heading along with the badges,
   * which is how the pregnancy entry shows no home remedies. The field is required, so that test
   * never meets undefined. Labels must differ within a topic because they are the React keys of
   * the badges.
   */
  remedies: Three<{ label: string }> | [];
};

/** No remedy at home may keep her from a doctor. */
export const CRAMPS_IN_PREGNANCY: Record<AppLanguage, ReliefTopic> = {
  en: {
    title: 'Cramps in a Pregnancy',
    category: 'Cramps',
    subCategory: 'SEE A DOCTOR AT ONCE',
    icon: Flame,
    desc: 'Cramps in a pregnancy need a doctor at once, at any hour and however mild they are.',
    tips: [
      'Call your doctor or go to the nearest hospital now.',
      'If you bleed, feel faint or the pain is strong, call 108 for an ambulance.',
      'Take no painkiller and use no heat on your belly before a doctor has seen you.',
    ],
    remedies: [],
  },
  hi: {
    title: 'गर्भावस्था में पेट की ऐंठन',
    category: 'दर्द / ऐंठन',
    subCategory: 'तुरंत डॉक्टर को दिखाएं',
    icon: Flame,
    desc: 'गर्भावस्था में पेट में ऐंठन हो, तो तुरंत डॉक्टर को दिखाएं, चाहे दर्द हल्का हो और समय कोई भी हो।',
    tips: [
      'अभी अपने डॉक्टर को फ़ोन करें या सबसे नज़दीकी अस्पताल जाएं।',
      'खून आए, चक्कर आए या दर्द तेज़ हो, तो एंबुलेंस के लिए 108 पर फ़ोन करें।',
      'डॉक्टर के देखने से पहले दर्द की दवा न लें और पेट पर सिकाई न करें।',
    ],
    remedies: [],
  },
};

// Everyday care only: no doses and no cures.
export const RELIEF_TOPICS: Record<AppLanguage, Record<TopicKey, ReliefTopic>> = {
  en: {
    cramps: {
      title: 'Severe Cramps & Dysmenorrhea',
      category: 'Cramps',
      subCategory: 'PHYSICAL COMFORT',
      icon: Flame,
      desc: 'Warmth and gentle movement help tense muscles relax, which can take the edge off the pain.',
      tips: [
        'Rest a wrapped hot water bottle on your lower belly for 15 to 20 minutes.',
        "Try child's pose or a slow walk, breathing deeply.",
        'See a doctor if the pain is sudden, gets worse or keeps you from your day.',
      ],
      remedies: [{ label: 'Warm Compress' }, { label: 'Ginger Tea' }, { label: 'Gentle Massage' }],
    },
    pms: {
      title: 'PMS Mood Swings & Fatigue',
      category: 'PMS Mood',
      subCategory: 'MENTAL WELLNESS',
      icon: Moon,
      desc: 'Steady sleep, regular meals and daylight can soften the ups and downs before a period.',
      tips: [
        'Walk outside in daylight for 20 minutes.',
        'Eat at regular times, and skip caffeine after lunch.',
        'If low mood lasts or feels too heavy, tell someone you trust and see a doctor.',
      ],
      remedies: [{ label: 'Slow Breathing' }, { label: 'Early Bedtime' }, { label: 'Nuts & Seeds' }],
    },
    bloating: {
      title: 'Water Retention & Bloating',
      category: 'Bloating',
      subCategory: 'DIGESTIVE HEALTH',
      icon: Coffee,
      desc: 'Less salt, enough water and a little movement can help your belly feel lighter.',
      tips: [
        'Sip water through the day, and go easy on salty snacks and fizzy drinks.',
        'Eat smaller meals slowly, then stroll for 10 minutes.',
        'See a doctor if bloating is painful or stays after your period.',
      ],
      remedies: [{ label: 'Fennel Water' }, { label: 'Mint Tea' }, { label: 'Fresh Cucumber' }],
    },
    pcos: {
      title: 'PCOS & Hormonal Balance',
      category: 'PCOS Balance',
      subCategory: 'HORMONAL HEALTH',
      icon: Shield,
      desc: "Alongside your doctor's care, steady daily habits can make PCOS easier to live with.",
      tips: [
        'Build meals around vegetables, pulses and whole grains.',
        'Move for about 30 minutes on most days, in a way you enjoy.',
        'Log every period, and see a doctor if none comes for 90 days.',
      ],
      remedies: [{ label: 'High-Fibre Meals' }, { label: 'Brisk Walks' }, { label: 'Regular Sleep' }],
    },
    acne: {
      title: 'Hormonal Acne & Skin Care',
      category: 'Acne',
      subCategory: 'SKIN CARE',
      icon: Sparkles,
      desc: 'A simple, gentle routine helps skin settle when hormones make it oilier.',
      tips: [
        'Wash your face morning and night with a mild cleanser, without scrubbing.',
        'Leave spots alone, and change your pillowcase every 3 days.',
        'See a skin doctor if spots are painful or leave scars.',
      ],
      remedies: [{ label: 'Mild Cleanser' }, { label: 'Oil-Free Moisturiser' }, { label: 'Daily Sunscreen' }],
    },
    selfcare: {
      title: 'Restorative Self-Care',
      category: 'Self-Care',
      subCategory: 'HOLISTIC REST',
      icon: Heart,
      desc: 'Small pauses give body and mind time to recover on a heavy day.',
      tips: [
        'Keep 10 quiet minutes just for yourself.',
        'Put screens away 30 minutes before bed.',
        'Let one task wait until tomorrow, or ask for help with it.',
      ],
      remedies: [{ label: 'Warm Bath' }, { label: 'Soft Music' }, { label: 'Short Nap' }],
    },
  },
  hi: {
    cramps: {
      title: 'मासिक धर्म दर्द एवं ऐंठन',
      category: 'दर्द / ऐंठन',
      subCategory: 'शारीरिक आराम',
      icon: Flame,
      desc: 'गर्माहट और हल्के व्यायाम से मांसपेशियां ढीली होती हैं, जिससे दर्द कम हो सकता है।',
      tips: [
        'गर्म पानी की बोतल कपड़े में लपेटकर 15 से 20 मिनट पेट के निचले हिस्से पर रखें।',
        'गहरी सांस लेते हुए बालासन करें या धीरे-धीरे टहलें।',
        'दर्द अचानक उठे, बढ़ता जाए या रोज़ के काम रोक दे, तो डॉक्टर को दिखाएं।',
      ],
      remedies: [{ label: 'गर्म सिकाई' }, { label: 'अदरक की चाय' }, { label: 'हल्की मालिश' }],
    },
    pms: {
      title: 'पीएमएस मूड स्विंग्स और थकान',
      category: 'पीएमएस मूड',
      subCategory: 'मानसिक स्वास्थ्य',
      icon: Moon,
      desc: 'पूरी नींद, समय पर खाना और दिन की रोशनी पीरियड से पहले के उतार-चढ़ाव को हल्का कर सकते हैं।',
      tips: [
        'दिन में 20 मिनट खुली हवा में टहलें।',
        'समय पर खाएं और दोपहर के बाद चाय-कॉफ़ी से बचें।',
        'उदासी बनी रहे या बहुत भारी लगे, तो किसी अपने को बताएं और डॉक्टर से मिलें।',
      ],
      remedies: [{ label: 'धीमी गहरी सांस' }, { label: 'जल्दी सोना' }, { label: 'मेवे और बीज' }],
    },
    bloating: {
      title: 'पेट फूलना और गैस से राहत',
      category: 'सूजन / गैस',
      subCategory: 'पाचन स्वास्थ्य',
      icon: Coffee,
      desc: 'कम नमक, पर्याप्त पानी और थोड़ा चलने-फिरने से पेट हल्का लग सकता है।',
      tips: [
        'दिन भर थोड़ा-थोड़ा पानी पिएं, नमकीन और कोल्ड ड्रिंक कम लें।',
        'थोड़ा-थोड़ा और आराम से खाएं, फिर 10 मिनट टहलें।',
        'दर्द हो या पीरियड के बाद भी पेट फूला रहे, तो डॉक्टर को दिखाएं।',
      ],
      remedies: [{ label: 'सौंफ का पानी' }, { label: 'पुदीने की चाय' }, { label: 'ताज़ा खीरा' }],
    },
    pcos: {
      title: 'PCOS / हार्मोनल संतुलन',
      category: 'PCOS संतुलन',
      subCategory: 'हार्मोनल स्वास्थ्य',
      icon: Shield,
      desc: 'डॉक्टर के इलाज के साथ रोज़ की अच्छी आदतें PCOS को संभालना आसान बना सकती हैं।',
      tips: [
        'थाली में सब्ज़ियां, दालें और साबुत अनाज ज़्यादा रखें।',
        'ज़्यादातर दिन लगभग 30 मिनट अपनी पसंद की कसरत करें।',
        'हर पीरियड दर्ज करें, और 90 दिन तक पीरियड न आए तो डॉक्टर से मिलें।',
      ],
      remedies: [{ label: 'फाइबर वाला खाना' }, { label: 'तेज़ सैर' }, { label: 'नियमित नींद' }],
    },
    acne: {
      title: 'हार्मोनल मुंहासे व त्वचा देखभाल',
      category: 'मुंहासे',
      subCategory: 'त्वचा देखभाल',
      icon: Sparkles,
      desc: 'हार्मोन से त्वचा तैलीय हो जाए, तो सादी और कोमल देखभाल उसे संभलने में मदद करती है।',
      tips: [
        'सुबह और रात हल्के फेसवॉश से चेहरा धोएं, रगड़ें नहीं।',
        'मुंहासों को न छेड़ें और तकिए का कवर हर 3 दिन में बदलें।',
        'मुंहासों में दर्द हो या निशान पड़ें, तो त्वचा के डॉक्टर को दिखाएं।',
      ],
      remedies: [{ label: 'हल्का फेसवॉश' }, { label: 'ऑयल-फ्री मॉइस्चराइज़र' }, { label: 'रोज़ सनस्क्रीन' }],
    },
    selfcare: {
      title: 'सुकून भरी आत्म-देखभाल',
      category: 'आत्म-देखभाल',
      subCategory: 'समग्र शांति',
      icon: Heart,
      desc: 'थकान भरे दिन में छोटे-छोटे विराम तन और मन को संभलने का समय देते हैं।',
      tips: [
        'सुकून के 10 मिनट सिर्फ़ अपने लिए रखें।',
        'सोने से 30 मिनट पहले फ़ोन और टीवी बंद कर दें।',
        'कोई एक काम कल पर छोड़ दें या उसमें किसी की मदद लें।',
      ],
      remedies: [{ label: 'गुनगुना स्नान' }, { label: 'धीमा संगीत' }, { label: 'छोटी झपकी' }],
    },
  },
};
