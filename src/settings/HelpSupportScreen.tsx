/*
 * Lets the user report an issue or write to support, through two forms that share one card.
 * useSupportForms owns the texts, errors, category and sending; FORMS describes the fields of each
 * form, and the screen draws whichever one tab names. Typing goes to the hook by field name and
 * comes back as entries and errors. Leaving passes through useLeaving, which puts the discard
 * dialog in the way while something is unsent.
 */
import { LifeBuoy, Mail, MessageSquare, Send, ShieldCheck } from 'lucide-react-native';
import { useRef } from 'react';
import { type TextInput, View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { Card } from '@/ui/display/Card';
import { IconTile } from '@/ui/display/IconTile';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { useSheetBackHandler } from '@/ui/overlays/useSheetBackHandler';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { InfoParagraph, SettingsSegmentedTabs, type SettingsTabItem } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { CATEGORIES, type Category, FORMS, type FormKey } from './support/forms';
import { useSupportForms } from './support/useSupportForms';

export function HelpSupportScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { t, pick, language } = useLanguage();
  const toast = useToast();
  // The pieces read during the render are taken out by name; the handlers and remaining values
  // stay together under form.
  const { tab, entries, errors, isSending, ...form } = useSupportForms(toast);
  // hasUnsent covers both forms, so text in the hidden one also brings up the dialog. Use leave
  // for every way out of this screen: calling onBack directly would skip the question.
  const [leave, discarding] = useLeaving(form.hasUnsent, onBack);
  // Gives the back handler the same leave as the page's back button, so both ways out ask alike.
  useSheetBackHandler(true, leave);
  // The text inputs by their position in the form, kept in a ref because filling it must not cause
  // a render.
  const inputs = useRef<(TextInput | null)[]>([]);
  // submitLabel is used for the idle and the busy button alike, so its words stay the same while a
  // message is on its way.
  const { heading, fields, submitLabel } = FORMS[tab];
  const tabs: SettingsTabItem<FormKey>[] = [
    { key: 'ticket', label: pick('Report Issue', 'समस्या रिपोर्ट करें'), icon: LifeBuoy },
    { key: 'contact', label: pick('Contact Us', 'संपर्क करें'), icon: MessageSquare },
  ];

  return (
    <Page title={t('settings.helpSupport')} onBack={leave} toast={toast}>
      <Animated3DEntrance>
        <SettingsSegmentedTabs tabs={tabs} activeTab={tab} onSelect={form.handleTabSwitch} />
      </Animated3DEntrance>

      <Animated3DEntrance delay={60}>
        <Card className="gap-4 rounded-3xl">
          <Heading size="md">{heading[language]}</Heading>
          {tab === 'ticket' && <Categories chosen={form.category} onChoose={form.setCategory} />}
          {fields.map(({ name, label, placeholder, input }, place) => (
            <Field
              key={`${tab} ${name}`}
              ref={(element) => {
                // React passes null when a field goes away. The key of a field contains the tab,
                // so a switch mounts new inputs that take over these places, and places beyond the
                // end of a shorter form are left null.
                inputs.current[place] = element;
              }}
              label={label[language]}
              placeholder={placeholder[language]}
              value={entries[name]}
              error={errors[name]?.[language]}
              onChangeText={(text) => form.type(name, text)}
              {...(!input?.multiline && {
                returnKeyType: 'next',
                submitBehavior: 'submit',
                // Moves on from place 0 to place 1 and so forth; after the last field the lookup
                // finds nothing and the optional call does nothing. The 'submit' behaviour keeps
                // the field from blurring first, so the keyboard does not drop in between.
                // Multiline fields are left out because Return has to start a new line there. The
                // field's own input props are spread afterwards and can override all of this.
                onSubmitEditing: () => inputs.current[place + 1]?.focus(),
              })}
              {...input}
            />
          ))}
          <Button
            label={submitLabel[language]}
            busyLabel={submitLabel[language]}
            icon={tab === 'ticket' ? Send : Mail}
            size="lg"
            haptic="none"
            busy={isSending}
            onPress={form.submit}
          />
        </Card>
      </Animated3DEntrance>

      <Animated3DEntrance delay={120}>
        <Card className="flex-row items-center gap-3 rounded-3xl shadow-none">
          <IconTile icon={ShieldCheck} tone="success" />
          <InfoParagraph className="flex-1 text-[13px] leading-5">
            {pick(
              'Support requests remain confidential and are only used by our care team to assist you.',
              'सहायता अनुरोध गोपनीय रहते हैं और केवल आपकी मदद के लिए उपयोग किए जाते हैं।',
            )}
          </InfoParagraph>
        </Card>
      </Animated3DEntrance>
      <DiscardDialog
        {...discarding}
        description={pick('Your message has not been sent yet.', 'आपका संदेश अभी भेजा नहीं गया है।')}
      />
    </Page>
  );
}

/**
 * Draws one chip per category with a single one selected. What remains of a category after its key
 * is taken out is its label in both languages, so the language can index it directly. The choice
 * itself lives with the caller.
 */
function Categories({ chosen, onChoose }: { chosen: Category; onChoose: (category: Category) => void }) {
  const { pick, language } = useLanguage();
  return (
    <View className="gap-2">
      <SectionTitle className="px-0">{pick('Issue Category', 'समस्या की श्रेणी')}</SectionTitle>
      <View className="flex-row flex-wrap gap-2">
        {CATEGORIES.map(({ key, ...label }) => (
          <Chip key={key} label={label[language]} size="sm" selected={key === chosen} onPress={() => onChoose(key)} />
        ))}
      </View>
    </View>
  );
}
