import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { makeCall, openUrl } from '@/core/utils/actions/links';
import type { Piece } from './cutText';
import type { TextPiece } from './markupRules';

export type PieceHandler = (address: string, piece: TextPiece) => void;

/**
 * Any person may hide any address behind a title, so only pages are opened: a browser would run a `javascript:`
 * address inside the app, and Android would hand others to any app. Browsers skip blanks and control characters.
 */
export function isPageAddress(address: string) {
  const scheme = /^([a-z][a-z0-9+.-]*):/i.exec([...address].filter(character => character > ' ').join(''))?.[1];
  return !scheme || /^https?$/i.test(scheme);
}

function openLink(title: string, url: string) {
  if (isPageAddress(url)) navigate(ScreenConstant.WEBVIEW, { title, url });
}

function openProfile(userId?: string) {
  if (userId && !/[\n\r]/.test(userId)) push(ScreenConstant.PROFILE_SCREEN, { userId });
}

/** What the text says came from outside; where it leads nowhere, the screen stays as it is. */
function follow(open: () => void) {
  try {
    open();
  } catch (error) {
    console.warn('A link in a text could not be followed', error);
  }
}

/** These know what to do with a tap, whoever owns the text. */
export const OPENS_BY_ITSELF = new Set(['LocalPhone', 'CustomUser', 'CustomLink', 'url', 'email']);

/** What a tap on a piece of text does: some always do the same, the others tell the text's owner. */
export function openPiece(piece: Piece, onPress?: PieceHandler) {
  const { type, address, parts = [] } = piece;
  switch (type) {
    case 'LocalPhone':
      return void makeCall(address);
    case 'CustomUser':
      return follow(() => openProfile(parts[2]));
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
