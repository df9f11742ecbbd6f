/*
 * Draws the attachment choices as a grid with four entries to a row. A fixed table pairs each
 * feature type with the name of a handler, and the panel looks that name up in the handlers it
 * receives as props. Icon and title come from the feature's own definition.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FocusFirstOnMount } from '@/core/ui/focus/ScreenFocus';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { ChatFeatureType } from '@/features/chat/constants/chatFeatureType';
import { getChatFeatureByType } from '@/features/chat/functions/roomParts';
import type { AttachmentHandlers } from '../../hooks/useAttachments';

/**
 * The order here is the order on the screen. The second item must be a key of AttachmentHandlers,
 * so the compiler reports a handler that has been renamed.
 */
const ENTRIES: [ChatFeatureType, keyof AttachmentHandlers][] = [
  [ChatFeatureType.FILE, 'onFilePress'],
  [ChatFeatureType.MEDIA_PICKER, 'onPhotoPress'],
  [ChatFeatureType.CONTACT, 'onContactPress'],
  [ChatFeatureType.BUSINESS_CARD, 'onBusinessCardPress'],
  [ChatFeatureType.LOCATION, 'onLocationPress'],
  [ChatFeatureType.ADDRESS, 'onAddressPress'],
  [ChatFeatureType.BANK_ACCOUNT, 'onBankAccountPress'],
];

function Entry({ type, onPress }: { type: ChatFeatureType; onPress: () => void }) {
  // The title is in the app's language.
  useTranslation();
  const { color } = useTheme();
  // A type without a definition gives no entry, and the ones after it move up. The check comes
  // after the hooks, which have to run on every render.
  const feature = getChatFeatureByType(type);
  if (!feature) return null;
  return (
    <MyTouchableOpacity onPress={() => onPress()} style={styles.entry}>
      <View style={[styles.circle, { backgroundColor: color.primaryLight }]}>
        <ChatIcon name={feature.icon} color={color.primary} />
      </View>
      <MyTextXs numberOfLines={2} style={styles.title}>
        {feature.title}
      </MyTextXs>
    </MyTouchableOpacity>
  );
}

/**
 * The attachment panel. It scrolls where the keyboard, whose height it has, is low. Tab alone wouldn't lead here: the text
 * field stands on the way, and closes the panel.
 */
export const ChatMoreFunction = (handlers: AttachmentHandlers) => (
  <ScrollView contentContainerStyle={styles.panel}>
    <FocusFirstOnMount />
    {ENTRIES.map(([type, handler]) => (
      <Entry key={type} type={type} onPress={handlers[handler]} />
    ))}
  </ScrollView>
);

/**
 * A width of 25% puts four entries in a row. Only a row gap is set, because a gap between columns
 * would push the fourth entry onto the next line.
 */
const styles = StyleSheet.create({
  panel: { flexDirection: 'row', flexWrap: 'wrap', rowGap: Spacing.xl, padding: Spacing.md },
  entry: { width: '25%', alignItems: 'center', gap: Spacing.xls },
  circle: { ...globalStyles.center, width: normalize(52), height: normalize(52), borderRadius: normalize(26) },
  title: { textAlign: 'center' },
});
