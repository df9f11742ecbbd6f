import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { makeCall, openInPlace, openUrl } from '@/core/utils/actions/links';
import type { Piece } from './cutText';
import type { TextPiece } from './markupRules';

export type PieceHandler = (address: string, piece: TextPiece) => void;

/**
 * Anyone can hide any URL behind a title, so only web pages are opened: a browser would run `javascript:` inside the
 * app, and Android would pass other schemes to any app. Browsers ignore whitespace and control characters in a scheme.
 */
export function isPageAddress(address: string) {
  const scheme = /^([a-z][a-z0-9+.-]*):/i.exec([...address].filter(character => character > ' ').join(''))?.[1];
  return !scheme || /^https?$/i.test(scheme);
}

function openLink(title: string, url: string) {
  if (isPageAddress(url) && !openInPlace(url)) navigate(ScreenConstant.WEBVIEW, { title, url });
}

function openProfile(userId?: string) {
  if (userId && !/[\n\r]/.test(userId)) push(ScreenConstant.PROFILE_SCREEN, { userId });
}

/** The link is untrusted input, so a failure to open it is only logged. */
function follow(open: () => void) {
  try {
    open();
  } catch (error) {
    console.warn('A link in a text could not be followed', error);
  }
}

/** Piece types with a built-in action, which need no `onPress`. */
export const OPENS_BY_ITSELF = new Set(['LocalPhone', 'CustomUser', 'CustomLink', 'url', 'email']);

/** Handles a tap on a piece: runs its built-in action, or calls `onPress`. */
export function openPiece(
  piece: Piece,
  onPress?: PieceHandler,
  onMentionPress: (userId: string) => void = openProfile,
) {
  const { type, address, parts = [] } = piece;
  switch (type) {
    case 'LocalPhone':
      return void makeCall(address);
    case 'CustomUser':
      return follow(() => onMentionPress(parts[2] ?? ''));
    case 'CustomLink':
      return follow(() => (onPress ? onPress(address, piece) : openLink(parts[1] ?? '', address)));
    case 'TextAction':
      return onPress?.('', piece);
    case 'url':
    case 'email':
      return onPress ? onPress(address, piece) : void openUrl(address);
    default:
      return onPress?.(address, piece);
  }
}
