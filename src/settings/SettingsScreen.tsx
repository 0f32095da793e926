/*
 * Lists the settings, with rows that depend on the stored profile. The profile is read through
 * useStoreReload and handed to useSettingGroups, which returns the groups to draw; pressing a row
 * either navigates or opens the app mode sheet through the state kept here. The sheet is given no
 * callback for the chosen mode, only the current mode and a way to close, so a change comes back
 * to this screen through storage.
 */
import { useState } from 'react';
import { APP_VERSION } from '@/base/config';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import { useStoreReload } from '@/storage/useStoreReload';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { SmallPrint } from '@/ui/page/InfoPage';
import { Page } from '@/ui/page/Page';
import { Heading } from '@/ui/text/Heading';
import { AppModeSheet } from './hub/AppModeSheet';
import { ProfileCard } from './hub/ProfileCard';
import { CleanSettingGroup } from './hub/rows';
import { useSettingGroups } from './hub/useSettingGroups';

export function SettingsScreen({ onNavigate }: Pick<ScreenNavigationProps, 'onNavigate'>) {
  const { t } = useLanguage();
  // Three states matter here: undefined until the first read is done, null when there is no
  // profile, and the profile itself. Undefined holds back all rows, while null drops only the
  // profile card.
  const profile = useStoreReload(StorageService.getProfile);
  const [isChoosingMode, setChoosingMode] = useState(false);
  // Hooks must run on every render, so this one is called even while the profile is still loading,
  // with null in place of undefined. Its result is not drawn until the profile is known.
  const groups = useSettingGroups(profile ?? null, { onNavigate, onChooseMode: () => setChoosingMode(true) });

  // The entrances are staggered from top to bottom: the profile card starts at 40 ms and the
  // groups at 80, 120, 160 and so on, from 80 + place * 40. The sheet sits outside the loading
  // condition, so resolveAppMode has to accept undefined and null as well as a profile.
  return (
    <Page bounces={false} className="gap-5">
      <Heading size="xl" className="text-[28px] font-extrabold leading-[38px] text-foreground">
        {t('settingsTitle')}
      </Heading>
      {/* The rows wait for the profile, which decides how many there are and where they start. */}
      {profile !== undefined && (
        <>
          {profile && (
            <Animated3DEntrance delay={40} distance={12}>
              <ProfileCard profile={profile} onPress={() => onNavigate('ProfileSecurity')} />
            </Animated3DEntrance>
          )}
          {groups.map((group, place) => (
            <Animated3DEntrance key={group.label} delay={80 + place * 40} distance={14}>
              <CleanSettingGroup {...group} />
            </Animated3DEntrance>
          ))}
          <SmallPrint lines={[{ text: `v${APP_VERSION}` }]} />
        </>
      )}
      <AppModeSheet
        isOpen={isChoosingMode}
        currentMode={resolveAppMode(profile)}
        onClose={() => setChoosingMode(false)}
      />
    </Page>
  );
}
