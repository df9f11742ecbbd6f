import { shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import { escapeAddress } from '../files/escapeAddress';
import type { ShareSheet } from './types';

export const shareSheet: ShareSheet = {
  async shareText({ message, url, title }) {
    // Android's share intent takes a single text, so the URL is appended to it.
    const text = [message, url].filter(Boolean).join('\n');
    const { action } = await Share.share({ message: text, title }, { dialogTitle: title });
    return action === Share.dismissedAction ? 'dismissed' : 'shared';
  },
  async shareFile({ address, mimeType, title }) {
    await shareAsync(escapeAddress(address), { mimeType, dialogTitle: title });
    return 'shared';
  },
};
