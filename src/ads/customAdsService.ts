import { apiService } from '@/api/apiService';
import { ignoreFailure } from '@/base/failures';
import { isRecord } from '@/base/guards';
import { textOf } from '@/base/text';
import { links, openExternal } from '@/platform/links';
import { SERVICE_KEYS } from '@/storage/keys';
import { readRecordOr, writeRecord } from '@/storage/records';
import { BUILT_IN_CUSTOM_ADS, type CustomAd } from './builtInAds';

const REMOTE_ADS_KEY = SERVICE_KEYS.REMOTE_ADS;

const isActive = (ad: CustomAd) => isRecord(ad) && ad.active !== false;

/** The house ads: those that our server publishes, followed by the built-in ones. */
export class CustomAdsService {
  private isInitialized = false;
  private remoteAds: CustomAd[] = [];
  private rotation = 0;

  /** Ends once the stored list is read; the server's answer comes later, or never. */
  async initialize(): Promise<void> {
    if (this.isInitialized) return;
    const stored = await readRecordOr<CustomAd[]>(REMOTE_ADS_KEY, []);
    if (stored.length > 0) this.remoteAds = stored.filter(isRecord);
    void this.syncRemoteAdminAds();
    this.isInitialized = true;
  }

  /** Keeps the ads it has when the server brings none. Never fails. */
  async syncRemoteAdminAds(): Promise<CustomAd[]> {
    const reply = await apiService
      .callEndpoint<{ data?: { ads?: CustomAd[] } }>('/ads', { silent: true })
      .catch(() => null);
    const ads = Array.isArray(reply?.data?.ads) ? reply.data.ads.filter(isActive) : [];
    if (ads.length > 0) await this.keep(ads);
    return this.remoteAds;
  }

  addAdminAd(ad: CustomAd): Promise<void> {
    const index = this.remoteAds.findIndex(({ id }) => id === ad.id);
    return this.keep(
      index < 0 ? [ad, ...this.remoteAds] : this.remoteAds.map((other, at) => (at === index ? ad : other)),
    );
  }

  getAllActiveAds(): CustomAd[] {
    return [...this.remoteAds, ...BUILT_IN_CUSTOM_ADS].filter(isActive);
  }

  /** Leaves out the ads that lead to `exceptLink`. */
  getRotatedAd(exceptLink?: string): CustomAd {
    const ads = this.getAllActiveAds().filter(({ actionUrl }) => !exceptLink || actionUrl !== exceptLink);
    if (ads.length > 0) this.rotation = (this.rotation + 1) % ads.length;
    return ads[this.rotation] ?? BUILT_IN_CUSTOM_ADS[0];
  }

  async openAdUrl({ actionUrl }: CustomAd): Promise<boolean> {
    const url = textOf(actionUrl).trim();
    if (!url) return false;
    try {
      if (!(await links.canOpen(url))) return false;
      await links.open(url);
      return true;
    } catch {
      // Some phones can't tell whether they open a link, and open it all the same.
      return openExternal(actionUrl);
    }
  }

  private keep(ads: CustomAd[]): Promise<void> {
    this.remoteAds = ads;
    return writeRecord(REMOTE_ADS_KEY, ads).catch(ignoreFailure);
  }
}

export const customAdsService = new CustomAdsService();
