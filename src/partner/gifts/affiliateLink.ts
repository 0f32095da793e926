import { AMAZON_ASSOCIATE_TAG, STORE_DOMAIN_MARKER, STORE_SHORT_LINK_HOST } from '@/base/config';
import { textOf } from '@/base/text';

const LINK_PARTS = /^(https?:\/\/[^/?#]+)([^?#]*)(?:\?([^#]*))?(#.*)?$/is;
const SIGN_IN_PARAMETER = /^openid|passkey|^serial$/;
const OUR_TAG = `tag=${AMAZON_ASSOCIATE_TAG}`;

function decodedOrAsIs(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** A piece of a query as it goes out; empty when it is dropped. */
function cleanPiece(piece: string): string {
  const [rawName = '', ...value] = piece.split('=');
  const name = decodedOrAsIs(rawName).toLowerCase();
  if (name === 'tag') return value.join('=') && OUR_TAG;
  return SIGN_IN_PARAMETER.test(name) ? '' : piece;
}

/**
 * A product link as it may be opened: empty unless it is a web link. One to the store's own sites
 * carries our tag and loses the sign-in parameters of whoever copied it; any other stays as it is.
 */
export function ensureAmazonAffiliateUrl(url?: unknown): string {
  const link = textOf(url).trim();
  if (!/^https?:\/\//i.test(link)) return '';

  const [, origin = '', path, query = '', fragment = ''] = LINK_PARTS.exec(link) ?? [];
  const site = origin.toLowerCase();
  if (site.includes(STORE_SHORT_LINK_HOST) || !site.includes(STORE_DOMAIN_MARKER)) return link;

  const pieces = query
    .split('&')
    .map((piece) => cleanPiece(piece.trim()))
    .filter(Boolean);
  if (!pieces.includes(OUR_TAG)) pieces.push(OUR_TAG);
  return `${origin}${path || '/'}?${pieces.join('&')}${fragment}`;
}
