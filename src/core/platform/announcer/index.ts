/*
 * Passes each text to React Native's accessibility service to be announced.
 */
import { AccessibilityInfo } from 'react-native';
import type { Announcer } from './types';

export const announcer: Announcer = {
  say: text => AccessibilityInfo.announceForAccessibility(text),
};
